using Korvu.Records.Content;

namespace Korvu.Game.Battle.Match;

/// <summary>
/// Who plays, what he brings, and who keeps count. A service of the player's account answers; without it a stranger
/// plays.
/// </summary>
public interface IMatchAccount : IService
{
    string DisplayName => "";

    /// <summary>Without the number that makes it unique.</summary>
    string DisplayNameAdjusted => DisplayName.Split('#')[0];

    string UserMasterId => "";

    UserCoreData? CoreData => null;

    bool HasCompletedFTUE => true;

    /// <summary>The deck that the player has chosen, if any is there.</summary>
    Deck? CurrentPlayerDeck => null;

    /// <summary>The computer's deck. Without one it plays random cards.</summary>
    Deck? aiDeck => null;

    /// <summary>Gives the computer one of each card that the player has in his deck.</summary>
    void GenerateAIDeckAsCopyOfPlayer(int aiKorvuID) { }

    int GetRandomOwnedCardBack() => 0;

    Korvu_LocalData? GetAppearance(int korvuID) =>
        GameTables.Shipped.KorvuLooks.korvuLocalData.Find(look => look.id == korvuID);

    /// <summary>The discipline that an owned creature has learned, or none.</summary>
    DisciplineEnum? GetDiscipline(int korvuID) => null;

    KorvuAIData? GetRandomAIOpponent() =>
        GameTables.Shipped.Opponents.korvuAIDataList is { Length: > 0 } all
        ? all[Random.Shared.Next(all.Length)] : null;

    /// <summary>The master whom the player fights; below 0 he meets somebody by chance.</summary>
    int SelectedMaster => -1;

    bool IsSelectedAIDojoMaster => false;

    /// <summary>Makes the copy's opponent the selected master: look, name, power, card back and deck.</summary>
    void SetCurrentOpponentToSelectedAIMaster() { }

    void RecordInteractionWithUser(string userID, string displayName) { }

    void UpdateQuestData(QuestTrackedStat trackedValue, int amount) { }

    /// <summary>Something happened that the rules do not allow.</summary>
    void FlagBehaviour() { }

    void SetGameStartTime() { }

    void StartedRankedGame() { }

    /// <summary>Reports the match. Returns whether the server counts it, or null while that is undecided.</summary>
    Task<bool?> EndMatchResults(EndMatchRequestData request) => Task.FromResult<bool?>(null);

    /// <summary>Waits until the server has decided on the last match. Returns whether it counts.</summary>
    Task<bool?> HearVerdict() => Task.FromResult<bool?>(null);

    /// <summary>Notes that a player has ended a turn of the tutorial's match.</summary>
    void CountTutorialTurn() { }
}
