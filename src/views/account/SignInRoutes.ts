/** The screens for signing in, and what each is opened with. */
export type SignInRoutes = {
  Main: undefined;
  EmailSignIn: { isOptedInToEmailMarketing: boolean };
  ForgotPassword: undefined;
};
