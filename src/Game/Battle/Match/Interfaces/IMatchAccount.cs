using Korvu.Records.Content;

namespace Korvu.Game.Battle.Match;

/// <summary>
/// What a match needs from the account of the local player. The default implementations are for matches in which
/// nobody is signed in.
/// </summary>
public interface IMatchAccount : IService
{
    string DisplayName => "";

    /// <summary>The name without the number that makes it unique.</summary>
    string DisplayNameAdjusted => DisplayName.Split('#')[0];

    /// <summary>The player's id on the server.</summary>
    string UserMasterId => "";

    /// <summary>The player's level, rank and statistics.</summary>
    UserCoreData? CoreData => null;

    /// <summary>Whether the player has completed the tutorial.</summary>
    bool HasCompletedFTUE => true;

    /// <summary>The deck that the player has selected, or null.</summary>
    Deck? CurrentPlayerDeck => null;

    /// <summary>The computer's deck. If it is null, the computer plays random cards.</summary>
    Deck? aiDeck => null;

    /// <summary>Gives the computer a deck with one copy of each card in the player's deck.</summary>
    void GenerateAIDeckAsCopyOfPlayer(int aiKorvuID) { }

    int GetRandomOwnedCardBack() => 0;

    Korvu_LocalData? GetAppearance(int korvuID) =>
        GameTables.Shipped.KorvuLooks.korvuLocalData.Find(look => look.id == korvuID);

    /// <summary>The discipline of a Korvu, or null if the player does not own it.</summary>
    DisciplineEnum? GetDiscipline(int korvuID) => null;

    KorvuAIData? GetRandomAIOpponent() =>
        GameTables.Shipped.Opponents.korvuAIDataList is { Length: > 0 } opponents
        ? opponents[Random.Shared.Next(opponents.Length)] : null;

    /// <summary>
    /// The index of the computer opponent (master) that the player has selected. Negative for a random opponent.
    /// </summary>
    int SelectedMaster => -1;

    bool IsSelectedAIDojoMaster => false;

    /// <summary>Gives the opponent the looks, name, power, card back and deck of the selected master.</summary>
    void SetCurrentOpponentToSelectedAIMaster() { }

    void RecordInteractionWithUser(string userID, string displayName) { }

    /// <summary>Adds to the player's progress in quests.</summary>
    void UpdateQuestData(QuestTrackedStat trackedValue, int amount) { }

    /// <summary>Reports to the server that a player may be cheating.</summary>
    void FlagBehaviour() { }

    /// <summary>Reports the start of a match to the server.</summary>
    void SetGameStartTime() { }

    /// <summary>Reports the start of a ranked match to the server.</summary>
    void StartedRankedGame() { }

    /// <summary>
    /// Reports the result of the match to the server. Returns whether the server counts the match, or null if it has
    /// not decided yet.
    /// </summary>
    Task<bool?> EndMatchResults(EndMatchRequestData request) => Task.FromResult<bool?>(null);

    /// <summary>
    /// Waits for the server's decision, and returns whether the last match counts. Returns null if the player has
    /// signed out in the meantime.
    /// </summary>
    Task<bool?> WaitForServerDecision() => Task.FromResult<bool?>(null);

    /// <summary>Counts a turn of the tutorial for the analytics.</summary>
    void CountTutorialTurn() { }
}
