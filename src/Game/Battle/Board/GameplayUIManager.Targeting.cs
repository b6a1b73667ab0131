using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Gameplay;

public sealed partial class GameplayUIManager
{
    void StartSpellTargeting(SceneObject cardObject, CardView? view)
    {
        ShowHidePreview(active: false, card: null);
        RaiseCard(cardObject);
        if (view is null)
            return;
        var arrow = CreateArrow();
        arrow.onTargetSelected += _ =>
        {
            EventManager.Fire(this, new Au_OnCardDeselected());
            if (currentSelectedCard.NullIfDestroyed()?.Get<CardView>() is { } playedCard)
                LocalPlayer?.TryPlayCard(playedCard, arrow.targetInfo);
        };
        arrow.Begin(cardObject.Position + currectSelectedPreviewOffset, view.GetTargets());
    }

    IEnumerator StartFighterCardTargeting(CardView view)
    {
        // Once this card is queued, the row no longer counts as empty, so the position is needed before that.
        var positionAboveRow = CardAnimation.GetPositionAboveRow(view);
        // The player must not select this card again during the animation below.
        GameplayService.ActionQueue.AddQueuedFighter(view);
        // Fighters on the board must not attack during the animation.
        boardTargeting = true;
        yield return CardAnimation.MoveCreatureToHomePosition(view.Object, positionAboveRow, _forceMove: false,
            finishedMovement: null, _playedAnimation: false);
        if (!view.IsAlive())
        {
            GameplayService.ActionQueue.RemoveQueuedFighter(view);
            boardTargeting = false;
            yield break;
        }
        view.Object.SetTouchable(false);
        if (view.GetsRandomTarget)
        {
            var fighters = State.currentPlayer!.board.cards.FindAll(card => card.cardType == CardTypesEnum.Fighter);
            PlayCard(fighters.Count > 0
                ? TargetData.Card(fighters[Random.Shared.Next(fighters.Count)]) : new TargetData());
            yield break;
        }
        var arrow = CreateArrow();
        arrow.EffectDescription = KorvuStringGenerator.GetCardDesc(view.card.cardId.id, view.card);
        arrow.SetTapTargeting(_active: true, view.selectATargetText, _forceTapTargeting: true);
        arrow.onTargetSelected += _ => PlayCard(arrow.targetInfo);
        arrow.onTargetNull += () =>
        {
            GameplayService.ActionQueue.RemoveQueuedFighter(view);
            arrow.DisableTapTargetingPrompt();
            if (view.IsAlive())
                view.Object.SetTouchable(true);
            EventManager.Fire(this, new Au_OnCardDeselected());
            Log.Info("No Target");
            EndTargeting();
        };
        arrow.Begin(view.Object.Position, view.GetTargets());

        void PlayCard(TargetData target)
        {
            view.Object.SetTouchable(false);
            EventManager.Fire(this, new Au_OnCardDeselected());
            LocalPlayer?.TryPlayCard(view, target);
            EndTargeting();
        }

        void EndTargeting()
        {
            interactionHandler.SetCursorState(CursorState.Idle);
            boardTargeting = false;
            CardAnimation.RearrangeHand(isBottom: true);
        }
    }

    SpellTargetingArrow CreateArrow()
    {
        var arrow = spellTargetingArrowPrefab.Instantiate<SpellTargetingArrow>(Object.Parent);
        arrow.Object.Position = new(0, 10, 0);
        arrow.alwaysVisible = true;
        currentTargetArrow = arrow;
        return arrow;
    }
}
