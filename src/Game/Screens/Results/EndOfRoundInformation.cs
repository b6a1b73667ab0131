using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle.History;

namespace Korvu.Game.Screens.Results;

/// <summary>The result of a match.</summary>
public sealed class EndOfRoundInformation
{
    /// <summary>Whether the game has finished reporting the match to the server, successfully or not.</summary>
    public bool fetchComplete;
    public GameModeType matchType = GameModeType.Uninitialised;

    public UserCoreData previousUserData = new(), newUserData = new();
    public AllTrackedQuestData previousQuests = new();
    public MatchmakingRanking.RankInfo previousRankInfo, newRankInfo;

    /// <summary>Null if the server has not answered.</summary>
    public EndMatchResultsData? matchResultsData;
    public string opponentName = "";

    internal MatchEnding? matchEnding;

    /// <summary>
    /// Whether the server has answered without counting the match. The match may still count when the opponent's report
    /// arrives.
    /// </summary>
    internal bool IsVoid => matchResultsData is not null
        && newUserData.playerStatsData.gamesPlayed == previousUserData.playerStatsData.gamesPlayed;

    /// <summary>The server grants no chest for a win if all chest slots of the Korvu are taken.</summary>
    internal bool LacksSlotForWonChest(bool hasWon) => hasWon && !IsVoid && matchResultsData is { chestReward: null };

    /// <summary>
    /// The server answers without rewards while the opponent's report is missing, and after a match against the
    /// computer that ended before the first turn.
    /// </summary>
    internal bool HasAnswerWithoutRewards => matchResultsData is { rewardUnlockData: null };

    internal int VoidReasonTextId =>
        // A match against the computer is void only if it ended before the first turn.
        matchType == GameModeType.Practice ? LocIDs.PostBattle_TooShort
        // The opponent's report is still missing.
        : HasAnswerWithoutRewards ? LocIDs.PostBattle_Undecided
        // The reports of the two players differ.
        : LocIDs.PostBattle_NoVerdict;
}
