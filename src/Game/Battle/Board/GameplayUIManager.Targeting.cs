using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Gameplay;

public sealed partial class GameplayUIManager
{
    const float CardHeightAboveRow = 0.5f;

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
        var landingX = State.currentPlayer!.BoardCards.Count > 0
            || GameplayService.ActionQueue.FighterCardsWaitingCount() > 0 ? view.targetPosition.X : 0;
        // The player must not select this card again during the animation below.
        GameplayService.ActionQueue.AddQueuedFighter(view);
        // Fighters on the board must not attack during the animation.
        boardTargeting = true;
        yield return CardAnimation.MoveCreatureToHomePosition(view.Object,
            new(landingX, view.targetPosition.Y + CardHeightAboveRow, view.targetPosition.Z),
            _forceMove: false, finishedMovement: null, _playedAnimation: false);
        if (!view.IsAlive())
        {
            GameplayService.ActionQueue.RemoveQueuedFighter(view);
            boardTargeting = false;
            yield break;
        }
        view.Object.SetTouchable(false);
        if (view.GetsRandomTarget)
        {
            var fighters = State.currentPlayer.board.cards.FindAll(card => card.cardType == CardTypesEnum.Fighter);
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
