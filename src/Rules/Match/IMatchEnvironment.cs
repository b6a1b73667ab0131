using System.Numerics;

namespace Varnkit;

/// <summary>
/// What the rules need from the program around them. Members with a body are optional: they show, play or count
/// something, or tell the devices.
/// </summary>
public interface IMatchEnvironment
{
    MatchTables tables { get; }

    /// <summary>Finds a card of the catalogue.</summary>
    FullCatalogCard? GetFullCatalogCard(CardID cardID);

    /// <summary>Takes an exception from a delayed action, which has no caller.</summary>
    void ReportFailure(Exception failure);

    void LogInfo(string message) { }

    void LogWarning(string message) { }

    void LogError(string message) { }

    /// <summary>Whether nobody draws by the rules. The tutorial deals the cards itself.</summary>
    bool blocksDrawing => false;

    // What the referee's copy tells the devices. `recipient` is the player whose device hears it. The device must hear
    // first of the action that made the player draw.

    /// <summary>A player has drawn cards. Those marked for death did not fit into his hand.</summary>
    void OnPlayerDrewCards(PlayerInfo recipient, PlayerInfo player, IReadOnlyList<RuntimeCard> cards) { }

    /// <summary>
    /// The opponent has drawn a card. His device learns which one it is, since it may have an effect in the hand.
    /// </summary>
    /// <param name="numCards">1 if the card fits into the hand, else 0.</param>
    /// <param name="attackedCardId">The fighter that the card attacks as it is drawn, or 0.</param>
    void OnOpponentDrewCards(
        PlayerInfo recipient, PlayerInfo player, int numCards, int attackedCardId, RuntimeCard attackingCard)
    { }

    /// <summary>A player has had to draw from an empty deck. Both devices hear of it.</summary>
    void OnFailedToDrawCard(PlayerInfo player, int currentFatigueCount) { }

    void UpdateQuestData(QuestTrackedStat trackedValue, int amount) { }

    // What a device shows and plays.

    void EmitFX(string _fxType, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 followOffset) { }

    void ShootProjectileFromCard(Vector3 shooter, Vector3 target, RuntimeCard card) { }

    /// <summary>Shows that a card of a hand is discarded.</summary>
    void Death(ICardView view) { }

    /// <summary>An effect begins.</summary>
    /// <param name="card">The card that has the ability. Null for the power of a creature.</param>
    void OnEffectBegun(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) { }

    /// <summary>The effect that began last is over, with everything that it has set off at once.</summary>
    void OnEffectEnded() { }

    object? LoadInGameAudioData(string key) => null;

    void RemoveInGameAudioUse(object data) { }
}
