// Loaded together: the bundler puts what two separate loads share, here the calendar, into the first screen's script.
export { BackCastDatePickerSheet } from './backCast/BackCastDatePickerSheet';
export { TournamentHistoryFilterSheet } from './tournament/TournamentHistoryFilterSheet';
