using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle.History;

namespace Korvu.Game.Screens.Results;

/// <summary>One finished match, for the screens that follow it.</summary>
public sealed class EndOfRoundInformation
{
    /// <summary>Both reports have ended, well or not.</summary>
    public bool fetchComplete;
    public GameModeType matchType = GameModeType.Uninitialised;

    // The player before the match was counted, and after it.
    public UserCoreData previousUserData = new(), newUserData = new();
    public AllTrackedQuestData previousQuests = new();
    public MatchmakingRanking.RankInfo previousRankInfo, newRankInfo;

    /// <summary>The server's answer; none if it gave none.</summary>
    public EndMatchResultsData? matchResultsData;
    public string opponentName = "";

    /// <summary>None where nobody was beaten.</summary>
    internal Ending? ending;

    /// <summary>The server has answered and does not count the match, or not yet.</summary>
    internal bool IsVoid => matchResultsData is not null
        && newUserData.playerStatsData.gamesPlayed == previousUserData.playerStatsData.gamesPlayed;

    /// <summary>A win that would have brought a chest if the creature could carry one more. Without an answer nobody knows.</summary>
    internal bool HasNoRoom(bool hasWon) => hasWon && !IsVoid && matchResultsData is { chestReward: null };

    /// <summary>The server has given nothing yet. Even a match that does not count brings experience.</summary>
    internal bool HasBroughtNothing => matchResultsData is { rewardUnlockData: null };

    /// <summary>The text that explains why a match is void.</summary>
    internal int ReasonForVoid =>
        // Against the computer that happens only before the first turn.
        matchType == GameModeType.Practice ? LocIDs.PostBattle_TooShort
        : HasBroughtNothing ? LocIDs.PostBattle_Undecided
        : LocIDs.PostBattle_NoVerdict;
}
