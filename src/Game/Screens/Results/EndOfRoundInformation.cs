using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle.History;

namespace Korvu.Game.Screens.Results;

/// <summary>The result of a finished match, for the screens after it.</summary>
public sealed class EndOfRoundInformation
{
    /// <summary>Whether the match and the quests have been reported, successfully or not.</summary>
    public bool fetchComplete;
    public GameModeType matchType = GameModeType.Uninitialised;

    // The player's data before the match was counted, and after it.
    public UserCoreData previousUserData = new(), newUserData = new();
    public AllTrackedQuestData previousQuests = new();
    public MatchmakingRanking.RankInfo previousRankInfo, newRankInfo;

    /// <summary>The answer of the server, or null if there was none.</summary>
    public EndMatchResultsData? matchResultsData;
    public string opponentName = "";

    /// <summary>What ended the match. Null if there is nothing to show.</summary>
    internal MatchEnding? ending;

    /// <summary>Whether the server has answered, but the match does not count, at least not yet.</summary>
    internal bool IsVoid => matchResultsData is not null
        && newUserData.playerStatsData.gamesPlayed == previousUserData.playerStatsData.gamesPlayed;

    /// <summary>
    /// Whether a win brought no chest because the creature has no free place for one. False until the server has
    /// answered.
    /// </summary>
    internal bool HasNoChestSlot(bool hasWon) => hasWon && !IsVoid && matchResultsData is { chestReward: null };

    /// <summary>
    /// Whether the server has not decided about the rewards yet. After the decision there is always some experience,
    /// even for a match that does not count.
    /// </summary>
    internal bool HasNoRewards => matchResultsData is { rewardUnlockData: null };

    /// <summary>The text that explains why a match is void.</summary>
    internal int VoidMatchText =>
        // A match against the computer is void only if it ended before the first turn.
        matchType == GameModeType.Practice ? LocIDs.PostBattle_TooShort
        : HasNoRewards ? LocIDs.PostBattle_Undecided
        : LocIDs.PostBattle_NoVerdict;
}
