using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle.History;

namespace Korvu.Game.Screens.Results;

/// <summary>The result of a finished match, for the screens after it.</summary>
public sealed class EndOfRoundInformation
{
    /// <summary>Whether the game has finished reporting the match to the server, successfully or not.</summary>
    public bool fetchComplete;
    public GameModeType matchType = GameModeType.Uninitialised;

    public UserCoreData previousUserData = new(), newUserData = new();
    public AllTrackedQuestData previousQuests = new();
    public MatchmakingRanking.RankInfo previousRankInfo, newRankInfo;

    /// <summary>The answer of the server, or null if there was none.</summary>
    public EndMatchResultsData? matchResultsData;
    public string opponentName = "";

    /// <summary>How a hero was defeated. Null if the match ended in another way.</summary>
    internal MatchEnding? ending;

    /// <summary>Whether the server has answered, but has not counted the match.</summary>
    internal bool IsVoid => matchResultsData is not null
        && newUserData.playerStatsData.gamesPlayed == previousUserData.playerStatsData.gamesPlayed;

    /// <summary>Whether a winner gets no chest because the winner's creature has no free slot for one.</summary>
    internal bool HasNoChestSlot(bool hasWon) => hasWon && !IsVoid && matchResultsData is { chestReward: null };

    /// <summary>Whether the server has answered, but has not decided about the rewards yet.</summary>
    internal bool AreRewardsUndecided => matchResultsData is { rewardUnlockData: null };

    /// <summary>The text that explains why a match is void.</summary>
    internal int VoidMatchTextId =>
        // A match against the computer is void only if it ended before the first turn.
        matchType == GameModeType.Practice ? LocIDs.PostBattle_TooShort
        : AreRewardsUndecided ? LocIDs.PostBattle_Undecided
        : LocIDs.PostBattle_NoVerdict;
}
