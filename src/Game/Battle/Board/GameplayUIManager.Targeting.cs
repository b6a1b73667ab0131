using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Gameplay;

// Lets the player select the target of a card, before the card is played.
public sealed partial class GameplayUIManager
{
    const float TargetingHeight = 0.5f;

    /// <summary>Lets the player drag an arrow from a spell in the hand to its target.</summary>
    void SelectSpellTarget(SceneObject cardObject, CardView? view)
    {
        ShowHidePreview(false, null);
        LiftFace(cardObject);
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

    /// <summary>A fighter waits above its position on the board until the player has tapped a target.</summary>
    IEnumerator SelectFighterTarget(CardView view)
    {
        var x = State.currentPlayer!.BoardCards.Count > 0 || GameplayService.ActionQueue.FighterCardsWaitingCount() > 0
            ? view.targetPosition.X : 0;
        // The fighter may have to wait for other animations. Meanwhile, the player cannot move it or select a target
        // for another card.
        GameplayService.ActionQueue.AddQueuedFighter(view);
        boardTargeting = true;
        yield return CardAnimation.MoveCreatureToHomePosition(view.Object,
            new(x, view.targetPosition.Y + TargetingHeight, view.targetPosition.Z), false, null, false);
        if (!view.IsAlive())
        {
            GameplayService.ActionQueue.RemoveQueuedFighter(view);
            boardTargeting = false;
            yield break;
        }
        view.Object.SetTouchable(false);
        if (view.SelectsRandomTarget)
        {
            var fighters = State.currentPlayer.board.cards.FindAll(card => card.cardType == CardTypesEnum.Fighter);
            PlayCard(fighters.Count > 0
                ? TargetData.Card(fighters[Random.Shared.Next(fighters.Count)]) : new TargetData());
            yield break;
        }
        var arrow = CreateArrow();
        arrow.EffectDescription = KorvuStringGenerator.GetCardDesc(view.card.cardId.id, view.card);
        arrow.SetTapTargeting(true, view.selectATargetText, true);
        arrow.onTargetSelected += _ => PlayCard(arrow.targetInfo);
        arrow.onTargetNull += () =>
        {
            GameplayService.ActionQueue.RemoveQueuedFighter(view);
            arrow.DisableTapTargetingPrompt();
            if (view.IsAlive())
                view.Object.SetTouchable(true);
            EventManager.Fire(this, new Au_OnCardDeselected());
            Log.Info("No Target");
            EndSelection();
        };
        arrow.Begin(view.Object.Position, view.GetTargets());

        void PlayCard(TargetData target)
        {
            view.Object.SetTouchable(false);
            EventManager.Fire(this, new Au_OnCardDeselected());
            LocalPlayer?.TryPlayCard(view, target);
            EndSelection();
        }

        void EndSelection()
        {
            interactionHandler.SetCursorState(CursorState.Idle);
            boardTargeting = false;
            CardAnimation.RearrangeHand(true);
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
