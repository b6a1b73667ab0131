namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>An invitation to a private match.</summary>
    public struct ChallengeRequest
    {
        public MatchmakingRoom roomToJoin;
        public string invitedUserID;
    }
}
