using System.Numerics;

namespace Varnkit;

/// <summary>Connects the rules of a match to the rest of the program.</summary>
public interface IMatchEnvironment
{
    MatchTables tables { get; }

    FullCatalogCard? GetFullCatalogCard(CardID cardID);

    void ReportFailure(Exception failure);

    void LogInfo(string message) { }

    void LogWarning(string message) { }

    void LogError(string message) { }

    /// <summary>If true, the rules draw no cards from the decks.</summary>
    bool tutorialDealsCards => false;

    void UpdateQuestData(QuestTrackedStat trackedValue, int amount) { }

    // Messages from the referee to the players' devices.

    void OnCardDrawn(PlayerInfo player, PlayerInfo opponent, RuntimeCard card, RuntimeCard? targetOfDrawnCard) { }

    void OnFailedToDrawCard(PlayerInfo player, int currentFatigueCount) { }

    // Visual effects, animations and sounds on a device.

    void EmitFX(
        string _fxType, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 offsetFromParent)
    { }

    void ShootProjectileFromCard(Vector3 shooter, Vector3 target, RuntimeCard card) { }

    /// <summary>Shows that a card is discarded from a hand.</summary>
    void Death(ICardView view) { }

    /// <param name="card">Null for the power of a Korvu.</param>
    void OnEffectBegun(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) { }

    /// <summary>If effects are nested, the innermost effect has ended.</summary>
    void OnEffectEnded() { }

    object? LoadInGameAudioData(string key) => null;

    void RemoveInGameAudioUse(object data) { }
}
