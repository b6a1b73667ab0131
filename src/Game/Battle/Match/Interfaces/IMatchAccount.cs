using Korvu.Records.Content;

namespace Korvu.Game.Battle.Match;

/// <summary>
/// The account of the local player in a match. Without a signed-in player, the default implementations are used.
/// </summary>
public interface IMatchAccount : IService
{
    string DisplayName => "";

    /// <summary>The name without its unique number.</summary>
    string DisplayNameAdjusted => DisplayName.Split('#')[0];

    string UserMasterId => "";

    UserCoreData? CoreData => null;

    bool HasCompletedFTUE => true;

    /// <summary>The player's selected deck, or null.</summary>
    Deck? CurrentPlayerDeck => null;

    /// <summary>The computer's deck. If it is null, the computer plays random cards.</summary>
    Deck? aiDeck => null;

    /// <summary>Gives the computer one copy of each card in the player's deck.</summary>
    void GenerateAIDeckAsCopyOfPlayer(int aiKorvuID) { }

    int GetRandomOwnedCardBack() => 0;

    Korvu_LocalData? GetAppearance(int korvuID) =>
        GameTables.Shipped.KorvuLooks.korvuLocalData.Find(look => look.id == korvuID);

    /// <summary>The discipline of an owned creature, or null.</summary>
    DisciplineEnum? GetDiscipline(int korvuID) => null;

    KorvuAIData? GetRandomAIOpponent() =>
        GameTables.Shipped.Opponents.korvuAIDataList is { Length: > 0 } all
        ? all[Random.Shared.Next(all.Length)] : null;

    /// <summary>The index of the selected master. If it is negative, the opponent is random.</summary>
    int SelectedMaster => -1;

    bool IsSelectedAIDojoMaster => false;

    /// <summary>Gives the opponent the looks, name, power, card back and deck of the selected master.</summary>
    void SetCurrentOpponentToSelectedAIMaster() { }

    void RecordInteractionWithUser(string userID, string displayName) { }

    void UpdateQuestData(QuestTrackedStat trackedValue, int amount) { }

    /// <summary>Reports behaviour that the rules do not allow.</summary>
    void FlagBehaviour() { }

    void SetGameStartTime() { }

    void StartedRankedGame() { }

    /// <summary>
    /// Reports the result of the match. Returns whether the server counts the match, or null if this is not decided
    /// yet.
    /// </summary>
    Task<bool?> EndMatchResults(EndMatchRequestData request) => Task.FromResult<bool?>(null);

    /// <summary>Waits until the server has decided whether the last match counts.</summary>
    Task<bool?> WaitForServerDecision() => Task.FromResult<bool?>(null);

    /// <summary>Counts a turn of the tutorial for the analytics.</summary>
    void CountTutorialTurn() { }
}
