/*
 * Binds each kind of player action to the event that reports it. The drag sources name three
 * events in the order begin, end, completed action, so that a drag that ends without the action
 * counts as cancelled.
 */
using Korvu.FTUE.Events;

namespace Korvu.Game.Tutorial.Anchors;

// Each of these classes continues the tutorial after one action of the player.

public sealed class CardPlayedContinueSource
    : DragContinueSource<OnCardDraggingEvent, OnCardCursorIdleEvent, PlayerPlayedCardEvent>;

public sealed class FighterAttackContinueSource
    : DragContinueSource<FighterTargetingEvent, FighterTargetingEndEvent, PlayerFighterAttacked>;

/// <summary>
/// Only an attack on the opposing avatar counts. MatchFTUEEvents reports a weapon attack on a
/// creature as PlayerWeaponAttackedCard, which does not continue the tutorial here.
/// </summary>
public sealed class WeaponAttackContinueSource
    : DragContinueSource<FighterTargetingEvent, FighterTargetingEndEvent, PlayerWeaponAttackedEnemy>;

public sealed class EndTurnContinueSource : EventContinueSource<PlayerTurnEndedEvent>;

public sealed class PreviewHandCardContinueSource : EventContinueSource<PlayerPreviewedHandCard>;

public sealed class PreviewBoardCardContinueSource : EventContinueSource<PlayerPreviewedBoardCreature>;

public sealed class PreviewKorvuPowerContinueSource : EventContinueSource<PlayerPreviewedKorvuPower>;

public sealed class KorvuPowerUsedContinueSource : EventContinueSource<PlayerUsedKorvuPower>;
