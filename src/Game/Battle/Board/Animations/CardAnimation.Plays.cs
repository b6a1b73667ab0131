using Korvu.Audio;
using Korvu.Engine.Animation;
using Korvu.Engine.Tweens;
using Quorvell.Events;

namespace Korvu.Cards;

// Cards that leave a hand.
public static partial class CardAnimation
{
    const float WaitingHeight = 0.5f, WaitingStep = 0.3f;

    public static Routine CardFlip(SceneObject _transform, bool flipUp)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            var settings = Settings.CardFlip;
            SetTransformUsed(_transform);
            var layer = SetLayerRecursively(settings.animateOnTop, _transform, -1);
            var duration = flipUp ? settings.flipUpTime : settings.flipDownTime;
            _transform.KillTweens();
            _transform.RotateTo(_transform.Rotation * Angles.ToRotation(new(flipUp ? 180 : -180, 0, 0)), duration);
            yield return WaitForSeconds(duration);
            if (_transform.IsAlive())
                SetLayerRecursively(settings.animateOnTop, _transform, layer);
            TransformFinished(_transform);
        }
    }

    /// <summary>The card lands on the table and dissolves, while its effect starts.</summary>
    public static Routine Played(CardView _card, Action? _onCompleteCallback)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            var (settings, item) = (Settings.Played, _card.Object);
            SetTransformUsed(item);
            TargetingCardPlayedQueue();
            // The card has been paid for, so it must not look too expensive.
            _card.cardRender.ManaActive(true);
            var (layer, type) = (0, _card.card.cardType);
            if (item.IsAlive())
            {
                layer = SetLayerRecursively(settings.animateOnTop, item, -1);
                item.KillTweens();
            }
            if (type == CardTypesEnum.Fighter)
            {
                EventManager.Fire(item, new Au_AddSpellToBoard());
                var place = _card.targetPosition;
                yield return MoveCreatureToHomePosition(item,
                    new(LandingX(place.X), place.Y + settings.groundOffset, place.Z), true, null, true);
                yield return Dissolve("FX_Card_Dissolve_Fighter");
            }
            else if (type == CardTypesEnum.Spell)
            {
                MoveToSpellPivot(settings.spellMoveTime, settings.spellMoveCurve);
                EventManager.Fire(item, new Au_AddSpellToBoard());
                yield return WaitForSeconds(settings.spellMoveTime);
                EventManager.Fire(item, new Au_SpellCardTrigger(_card.card.instanceId));
                yield return Dissolve("FX_Card_Dissolve_Spell");
            }
            else if (type == CardTypesEnum.Weapon)
            {
                MoveToSpellPivot(settings.weaponMoveTime, settings.weaponMoveCurve);
                EventManager.Fire(item, new Au_AddWeaponToBoard());
                yield return WaitForSeconds(settings.weaponMoveTime);
                yield return Dissolve("FX_Card_Dissolve_Weapon");
                if (item.IsAlive())
                    item.Position = PivotOf(_card).Position;
            }
            else
            {
                Log.Warning("The Played animation doesnt currently support that card type. Card Type: " + type);
            }
            // If the player has given up in the meantime, the match no longer exists.
            GameplayService.Instance?.gameplayActionQueue?.RemoveQueuedFighter(_card);
            _onCompleteCallback?.Invoke();
            if (item.IsAlive())
                SetLayerRecursively(settings.animateOnTop, item, layer);
            TransformFinished(item);
            // The opponent's spells and weapons have already been shown.
            if (IsOwn(_card) || type == CardTypesEnum.Fighter)
                OnCardPlayed?.Invoke();

            void MoveToSpellPivot(float seconds, Curve? curve)
            {
                if (!item.IsAlive())
                    return;
                item.SetTouchable(false);
                CenterFace(item, seconds, curve);
                var pivot = PivotOf(_card);
                item.MoveTo(pivot.Position, seconds).Along(curve);
                item.RotateTo(pivot.Rotation, seconds).Along(curve);
                if (IsOwn(_card))
                    return;
                item.ScaleTo(ReadingSize, seconds).Along(curve);
                MakeReadable(item);
            }

            IEnumerator Dissolve(string effect)
            {
                if (!IsOwn(_card))
                    yield return ShowUntilRead(item, _card.card);
                if (item.IsAlive() && !IsReplaced(item))
                {
                    Emit(effect, item.Position, item.Rotation);
                    _card.Dissolve(settings.fxWaitTime);
                }
                yield return WaitForSeconds(settings.fxWaitTime);
                if (item.IsAlive())
                    item.SetActive(false);
            }
        }
    }

    /// <summary>Moves cards that are waiting in the queue to their positions.</summary>
    public static Routine TargetingCardPlayedQueue()
    {
        return Start(Steps());

        static IEnumerator Steps()
        {
            var (settings, number) = (Settings.Queueing, 0);
            foreach (var view in GameplayService.ActionQueue.queuedFighterCards.OfType<CardView>().ToArray())
            {
                if (!view.IsAlive())
                    continue;
                var item = view.Object;
                item.KillTweens();
                if (item.Children.Count > 0)
                    item.Children[0].KillTweens();
                if (view.card.cardType == CardTypesEnum.Fighter)
                {
                    MoveCreatureToHomePosition(item, WaitingPlace(view), true, null, false);
                    continue;
                }
                SetTransformUsed(item);
                CenterFace(item, settings.moveTime, settings.moveCurve);
                var pivot = PivotOf(view);
                item.MoveTo(pivot.Position - new Vector3(0, WaitingStep * ++number, 0), settings.moveTime)
                    .Along(settings.moveCurve);
                item.RotateTo(pivot.Rotation, settings.moveTime).Along(settings.moveCurve);
                TransformFinished(item);
            }
            yield return null;
        }
    }

    static Vector3 WaitingPlace(CardView view) =>
        new(LandingX(view.targetPosition.X), view.targetPosition.Y + WaitingHeight, view.targetPosition.Z);

    /// <summary>The first fighter on a board goes to its centre.</summary>
    internal static float LandingX(float x) =>
        GameplayService.ActionQueue.FighterCardsWaitingCount() == 0
            && State.currentPlayer!.BoardCards.Count == 0 ? 0 : x;

    static SceneObject PivotOf(CardView view) => IsOwn(view) ? Screen.playerSpellPivot : Screen.opponentSpellPivot;

    static bool IsOwn(CardView view) => view.card.ownerPlayer == State.currentPlayer;
}
