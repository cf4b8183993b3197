import { LakeListView } from './LakeListView';

/** The lake list as a page that only closes with a lake. */
export const LakeListPage = ({ onClose }: { onClose: () => void }) => <LakeListView hideDoneButton onClose={onClose} />;
