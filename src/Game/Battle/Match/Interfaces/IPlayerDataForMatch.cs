using Korvu.Records.Content;

namespace Korvu.Game.Battle.Match;

/// <summary>
/// What a match needs from the local player's account. Matches without an account use the default implementations.
/// </summary>
public interface IPlayerDataForMatch : IService
{
    string DisplayName => "";

    /// <summary>The display name without the number that makes it unique.</summary>
    string DisplayNameAdjusted => DisplayName.Split('#')[0];

    string UserMasterId => "";

    /// <summary>The player's level, rank and match statistics.</summary>
    UserCoreData? CoreData => null;

    /// <summary>Whether the player has completed the tutorial.</summary>
    bool HasCompletedFTUE => true;

    Deck? CurrentPlayerDeck => null;

    /// <summary>The computer's deck, or null if the computer plays random cards.</summary>
    Deck? aiDeck => null;

    /// <summary>Gives the computer a deck with one copy of each card in the player's deck.</summary>
    void GenerateAIDeckAsCopyOfPlayer(int aiKorvuID) { }

    int GetRandomOwnedCardBack() => 0;

    Korvu_LocalData? GetAppearance(int korvuID) =>
        GameTables.Shipped.KorvuLooks.korvuLocalData.Find(appearance => appearance.id == korvuID);

    /// <summary>Returns null if the player does not own the Korvu.</summary>
    DisciplineEnum? GetDiscipline(int korvuID) => null;

    KorvuAIData? GetRandomAIOpponent() =>
        GameTables.Shipped.Opponents.korvuAIDataList is { Length: > 0 } opponents
        ? opponents[Random.Shared.Next(opponents.Length)] : null;

    /// <summary>The index of the selected computer master, or a negative number for a random opponent.</summary>
    int SelectedMaster => -1;

    bool IsSelectedAIDojoMaster => false;

    void SetCurrentOpponentToSelectedAIMaster() { }

    void RecordInteractionWithUser(string userID, string displayName) { }

    void UpdateQuestData(QuestTrackedStat trackedValue, int amount) { }

    /// <summary>Reports to the server that the player may be cheating.</summary>
    void FlagBehaviour() { }

    void ReportMatchStart() { }

    /// <summary>Called after <see cref="ReportMatchStart"/> if the match is ranked.</summary>
    void StartedRankedGame() { }

    /// <summary>
    /// Reports a match that the player has left because the connection was lost. Returns whether the match counts as a
    /// defeat, or null if the server has not decided yet.
    /// </summary>
    Task<bool?> EndMatchResults(EndMatchRequestData request) => Task.FromResult<bool?>(null);

    /// <summary>
    /// Waits until the server has decided whether the last match counts as a defeat, and returns the decision. Returns
    /// null if the player signs out before the decision.
    /// </summary>
    Task<bool?> WaitForDefeatDecision() => Task.FromResult<bool?>(null);

    void RecordCompletedTutorialTurn() { }
}
