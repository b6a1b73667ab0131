using System.Numerics;

namespace Varnkit;

/// <summary>
/// Connects the rules to the rest of the program. Members with a default implementation are optional: they show
/// effects, count quests or inform the devices.
/// </summary>
public interface IMatchEnvironment
{
    MatchTables tables { get; }

    FullCatalogCard? GetFullCatalogCard(CardID cardID);

    /// <summary>Handles an exception from a delayed action, which has no caller.</summary>
    void ReportFailure(Exception failure);

    void LogInfo(string message) { }

    void LogWarning(string message) { }

    void LogError(string message) { }

    /// <summary>Whether the rules never draw cards. The tutorial deals its cards without them.</summary>
    bool blocksDrawing => false;

    // Messages from the referee's copy to the devices. `recipient` is the player whose device receives the message. The
    // device must first receive the action that caused the draw.

    /// <summary>A player has drawn cards. Those marked for death did not fit into his hand.</summary>
    void OnPlayerDrewCards(PlayerInfo recipient, PlayerInfo player, IReadOnlyList<RuntimeCard> cards) { }

    /// <summary>
    /// The recipient's opponent has drawn a card. The recipient's device needs to know the card, because it may have an
    /// effect in the hand.
    /// </summary>
    /// <param name="numCards">1 if the card fits into the hand, else 0.</param>
    /// <param name="attackedCardId">The id of the fighter that the card attacks when it is drawn, or 0.</param>
    void OnOpponentDrewCards(
        PlayerInfo recipient, PlayerInfo player, int numCards, int attackedCardId, RuntimeCard attackingCard)
    { }

    /// <summary>A player had to draw from an empty deck. Both devices are informed.</summary>
    void OnFailedToDrawCard(PlayerInfo player, int currentFatigueCount) { }

    void UpdateQuestData(QuestTrackedStat trackedValue, int amount) { }

    // Visual effects, animations and sounds on a device.

    void EmitFX(string _fxType, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 followOffset) { }

    void ShootProjectileFromCard(Vector3 shooter, Vector3 target, RuntimeCard card) { }

    /// <summary>Shows that a card is discarded from a hand.</summary>
    void Death(ICardView view) { }

    /// <summary>An effect begins.</summary>
    /// <param name="card">The card that has the ability. Null for the power of a creature.</param>
    void OnEffectBegun(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) { }

    /// <summary>The effect that began last has ended, with all its immediate consequences.</summary>
    void OnEffectEnded() { }

    object? LoadInGameAudioData(string key) => null;

    void RemoveInGameAudioUse(object data) { }
}
