/*
 * Pairs a room with the invited user; both are null by default.
 */
namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public struct ChallengeRequest
    {
        public MatchmakingRoom roomToJoin;
        public string invitedUserID;
    }
}
