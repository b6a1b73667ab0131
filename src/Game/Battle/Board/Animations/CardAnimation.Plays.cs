/*
 * Animates cards leaving the hand: the flip, the play of a fighter, spell or weapon, and the
 * waiting places of queued cards. Played first has TargetingCardPlayedQueue move the queued cards,
 * then brings its own card to the row or to a spell pivot, dissolves it, removes it from the queue
 * and calls back. The opponent's spells and weapons are enlarged and held for reading on the way,
 * using the helpers that also serve OpponentDragOut. GetPositionInRow and GetSpellPivot supply the
 * destinations for both played and queued cards.
 */
using Korvu.Audio;
using Korvu.Engine.Animation;
using Korvu.Engine.Tweens;
using Korvu.Game;
using Quorvell.Events;

namespace Korvu.Cards;

public static partial class CardAnimation
{
    const float QueuedCardHeightAboveRow = 0.5f, StackedCardGap = 0.3f;

    public static Routine CardFlip(SceneObject _transform, bool flipUp)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            var settings = Settings.CardFlip;
            SetTransformUsed(_transform);
            var previousLayer = SetLayerRecursively(settings.animateOnTop, _transform, Layers.OnTop);
            var duration = flipUp ? settings.flipUpTime : settings.flipDownTime;
            _transform.KillTweens();
            // The multiplication on the right turns the card about its own axis, starting from the
            // rotation it has now. Both signs end in the same orientation, half a turn away.
            _transform.RotateTo(_transform.Rotation * Angles.ToRotation(new(flipUp ? 180 : -180, 0, 0)), duration);
            yield return WaitForSeconds(duration);
            if (_transform.IsAlive())
                SetLayerRecursively(settings.animateOnTop, _transform, previousLayer);
            TransformFinished(_transform);
        }
    }

    /// <summary>For the opponent's fighters, <see cref="OpponentDragOut"/> is used instead.</summary>
    public static Routine Played(CardView _card, Action? _onCompleteCallback)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            var (settings, cardObject) = (Settings.Played, _card.Object);
            SetTransformUsed(cardObject);
            // This is not awaited: the queued cards move while this card is being played.
            TargetingCardPlayedQueue();
            _card.cardRender.ManaActive(true);
            var (previousLayer, type) = (0, _card.card.cardType);
            if (cardObject.IsAlive())
            {
                previousLayer = SetLayerRecursively(settings.animateOnTop, cardObject, Layers.OnTop);
                cardObject.KillTweens();
            }
            if (type == CardTypesEnum.Fighter)
            {
                EventManager.Fire(cardObject, new Au_AddSpellToBoard());
                // The fighter reaches its place in the row before it dissolves, so the effect
                // appears there.
                yield return MoveCreatureToHomePosition(cardObject, GetPositionInRow(_card, settings.groundOffset),
                    _forceMove: true, finishedMovement: null, _playedAnimation: true);
                yield return Dissolve(cardObject, "FX_Card_Dissolve_Fighter");
            }
            else if (type == CardTypesEnum.Spell)
            {
                // The move is only started here; the wait below has to use the same time, so that
                // the trigger event fires on arrival.
                MoveToSpellPivot(settings.spellMoveTime, settings.spellMoveCurve);
                EventManager.Fire(cardObject, new Au_AddSpellToBoard());
                yield return WaitForSeconds(settings.spellMoveTime);
                EventManager.Fire(cardObject, new Au_SpellCardTrigger(_card.card.instanceId));
                yield return LetPlayerReadOpponentsCard();
                yield return Dissolve(cardObject, "FX_Card_Dissolve_Spell");
            }
            else if (type == CardTypesEnum.Weapon)
            {
                MoveToSpellPivot(settings.weaponMoveTime, settings.weaponMoveCurve);
                EventManager.Fire(cardObject, new Au_AddWeaponToBoard());
                yield return WaitForSeconds(settings.weaponMoveTime);
                yield return LetPlayerReadOpponentsCard();
                yield return Dissolve(cardObject, "FX_Card_Dissolve_Weapon");
                // Dissolve has left the card inactive, so it can be put exactly on the pivot
                // without a tween.
                if (cardObject.IsAlive())
                    cardObject.Position = GetSpellPivot(_card).Position;
            }
            else
            {
                Log.Warning("The Played animation doesnt currently support that card type. Card Type: " + type);
            }
            // The match no longer exists if the player has given up in the meantime.
            GameplayService.Instance?.gameplayActionQueue?.RemoveQueuedFighter(_card);
            _onCompleteCallback?.Invoke();
            if (cardObject.IsAlive())
                SetLayerRecursively(settings.animateOnTop, cardObject, previousLayer);
            TransformFinished(cardObject);
            // The event is raised here for the player's cards only. For the opponent's spells and
            // weapons LetPlayerReadOpponentsCard has raised it already, before the dissolve.
            if (IsPlayersCard(_card))
                OnCardPlayed?.Invoke();

            void MoveToSpellPivot(float seconds, Curve? curve)
            {
                if (!cardObject.IsAlive())
                    return;
                cardObject.SetTouchable(false);
                // The face is a child with an offset of its own, which has to go for the card to
                // lie exactly on the pivot.
                ResetFaceOffset(cardObject, seconds, curve);
                var pivot = GetSpellPivot(_card);
                cardObject.MoveTo(pivot.Position, seconds).WithCurve(curve);
                cardObject.RotateTo(pivot.Rotation, seconds).WithCurve(curve);
                // The player already knows the card, so only the opponent's is enlarged and
                // registered as the shown card.
                if (IsPlayersCard(_card))
                    return;
                cardObject.ScaleTo(ReadingScale, seconds).WithCurve(curve);
                ShowOpponentCard(cardObject);
            }

            IEnumerator LetPlayerReadOpponentsCard()
            {
                if (IsPlayersCard(_card))
                    yield break;
                yield return WaitForSeconds(GetReadingTime(_card.card));
                OnCardPlayed?.Invoke();
            }
        }
    }

    /// <summary>Moves all queued cards to the positions where they wait.</summary>
    public static Routine TargetingCardPlayedQueue()
    {
        return Start(Steps());

        static IEnumerator Steps()
        {
            var (settings, stackedCount) = (Settings.Queueing, 0);
            // The loop runs over a copy, so a call in it that changes the queue cannot break the
            // enumeration.
            foreach (var view in GameplayService.ActionQueue.queuedFighterCards.OfType<CardView>().ToArray())
            {
                if (!view.IsAlive())
                    continue;
                var cardObject = view.Object;
                cardObject.KillTweens();
                if (cardObject.Children.Count > 0)
                    cardObject.Children[0].KillTweens();
                if (view.card.cardType == CardTypesEnum.Fighter)
                {
                    // Fighters wait above their place in the row and do not use up a step of the
                    // stack below.
                    MoveCreatureToHomePosition(cardObject, GetPositionAboveRow(view), _forceMove: true,
                        finishedMovement: null, _playedAnimation: false);
                    continue;
                }
                SetTransformUsed(cardObject);
                ResetFaceOffset(cardObject, settings.moveTime, settings.moveCurve);
                var pivot = GetSpellPivot(view);
                // The counter is raised before use, so the first card waits 0.3 below the pivot
                // and the second 0.6, which leaves the pivot itself to the card being played.
                cardObject.MoveTo(
                    pivot.Position - new Vector3(0, StackedCardGap * ++stackedCount, 0), settings.moveTime)
                    .WithCurve(settings.moveCurve);
                cardObject.RotateTo(pivot.Rotation, settings.moveTime).WithCurve(settings.moveCurve);
                TransformFinished(cardObject);
            }
            yield return null;
        }
    }

    internal static Vector3 GetPositionAboveRow(CardView view) => GetPositionInRow(view, QueuedCardHeightAboveRow);

    static Vector3 GetPositionInRow(CardView view, float height)
    {
        // With no fighter waiting or on the player's board, the card goes to X 0, whatever
        // targetPosition says. State.currentPlayer must be set when no fighter is waiting, because
        // it is then read without a null check.
        var isRowEmpty = GameplayService.ActionQueue.FighterCardsWaitingCount() == 0
            && State.currentPlayer!.BoardCards.Count == 0;
        var position = view.targetPosition + new Vector3(0, height, 0);
        return isRowEmpty ? position with { X = 0 } : position;
    }

    static SceneObject GetSpellPivot(CardView view) =>
        IsPlayersCard(view) ? Screen.playerSpellPivot : Screen.opponentSpellPivot;

    /// <summary>
    /// Ownership is measured against State.currentPlayer, the same player whose hand is laid out at
    /// the bottom.
    /// </summary>
    static bool IsPlayersCard(CardView view) => view.card.ownerPlayer == State.currentPlayer;
}
