using System.Numerics;

namespace Varnkit;

/// <summary>
/// All that the rules ask of the world around a match. What has an answer here is optional: without it a match runs unseen,
/// unheard and uncounted.
/// </summary>
public interface IMatchEnvironment
{
    MatchTables tables { get; }

    /// <summary>The catalogue's card, or none.</summary>
    FullCatalogCard? GetFullCatalogCard(CardID cardID);

    /// <summary>Something broke in a step that nobody waits for.</summary>
    void ReportFailure(Exception failure);

    void LogInfo(string message) { }

    void LogWarning(string message) { }

    void LogError(string message) { }

    /// <summary>For what the referee alone decides, such as the order of a deck.</summary>
    Random refereeRandom => Random.Shared;

    /// <summary>The tutorial deals its cards itself.</summary>
    bool blocksDrawing => false;

    // What the referee's copy tells the devices. `recipient` is the player whose device is told. It has to reach a device after
    // the play, attack, power or end of turn that set it off.

    /// <summary>The cards that a player drew; those marked for death did not fit into the hand.</summary>
    void OnPlayerDrewCards(PlayerInfo recipient, PlayerInfo player, IReadOnlyList<RuntimeCard> cards) { }

    /// <summary>
    /// A card that the opponent drew, and whether it reached his hand: 1 or 0. Every copy knows it, since it may do something in
    /// the hand. <paramref name="attackedCardId"/> is the card that it strikes by being drawn, or 0.
    /// </summary>
    void OnOpponentDrewCards(PlayerInfo recipient, PlayerInfo player, int numCards, int attackedCardId, RuntimeCard attackingCard) { }

    /// <summary>A draw from an empty deck, for everyone.</summary>
    void OnFailedToDrawCard(PlayerInfo player, int currentFatigueCount) { }

    void UpdateQuestData(QuestTrackedStat trackedValue, int amount) { }

    // What a device shows and plays.

    void EmitFX(string _fxType, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 followOffset) { }

    void ShootProjectileFromCard(Vector3 shooter, Vector3 target, RuntimeCard card) { }

    /// <summary>Lets the view of a hand card die and destroys it.</summary>
    void Death(ICardView view) { }

    /// <summary>A card's effect begins, or that of a creature's power, which has no card. It reaches these heroes and cards.</summary>
    void OnEffectBegun(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) { }

    /// <summary>The effect that began last is over, with all that has answered it meanwhile.</summary>
    void OnEffectEnded() { }

    object? LoadInGameAudioData(string key) => null;

    void RemoveInGameAudioUse(object data) { }
}
