/** The toolkit's window ends where a phone's keyboard begins. The page goes on behind it. */
export function windowSizeOf() {
  const { clientWidth: width, clientHeight: height } = document.documentElement;
  return { width, height };
}
