/*
 * Holds the opponent's cards in view for reading and then dissolves them. shownOpponentCard names
 * the card on display: ShowOpponentCard sets it and hides the end turn button, and
 * LetOpponentCardDisappear clears it and brings the button back. Dissolve watches this field, so a
 * newer card or a call to LetOpponentCardDisappear cuts the extra time short. OpponentDragOut runs
 * the whole sequence for a fighter, while Played uses the same helpers for spells and weapons.
 */
using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.Game;
using Quorvell.Events;

namespace Korvu.Cards;

// Shows the opponent's cards long enough to be read.
public static partial class CardAnimation
{
    const float ReadingScale = 3.1f;

    const float BaseReadingTime = 0.75f, TimePerWord = 0.065f, MaxReadingTime = 1.7f, ExtraReadingTime = 3;

    static SceneObject? shownOpponentCard;

    internal static float GetReadingTime(RuntimeCard card)
    {
        var face = CardRenderer.CreateCardFace(card.cardId, runtimeCard: card);
        var wordCount = face.Description.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length
            + face.Keywords.Count;
        // Each keyword counts as one word. Ten words give 0.75 + 0.65 = 1.4 seconds, and from 15
        // words on the limit of 1.7 applies.
        return MathF.Min(BaseReadingTime + wordCount * TimePerWord, MaxReadingTime);
    }

    /// <param name="card">A fighter that the opponent has played or discarded.</param>
    public static Routine OpponentDragOut(SceneObject _transform, RuntimeCard card)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            // Whether the fighter arrives on the board is only known in the next frame.
            yield return null;
            var (seconds, arrivesOnBoard) =
                (Settings.OpponentDragOut.timeToMove,
                    GameplayService.gameplayUIManager?.IsArrivingOnBoard(card) == true);
            if (_transform.IsAlive())
            {
                var pivot = arrivesOnBoard ? Screen.opponentSpellPivot : Screen.opponentDragPoint;
                _transform.KillTweens();
                _transform.SetLayerWithChildren(Layers.OnTop);
                _transform.MoveTo(pivot.Position, seconds).WithCurve(Settings.OpponentDragOut.moveCurve);
                _transform.RotateTo(pivot.Rotation, seconds).WithCurve(Settings.OpponentDragOut.moveCurve);
                EventManager.Fire(_transform, new Au_StartCardDrag());
            }
            // Both branches last the same time as the move started above. A card that does not
            // arrive on the board is never turned over and gets no reading time.
            if (arrivesOnBoard)
                yield return FlipToFront(_transform, card, seconds);
            else
            {
                _transform.NullIfDestroyed()?.ScaleTo(1, seconds);
                yield return WaitForSeconds(seconds);
            }
            if (_transform.IsAlive())
                EventManager.Fire(_transform, new Au_StopCardDrag());
            if (arrivesOnBoard)
                yield return WaitForSeconds(GetReadingTime(card));
            OnCardPlayed?.Invoke();
            yield return Dissolve(_transform, "FX_Card_Dissolve_Opponent");
        }
    }

    /// <summary>Ends the extra time for which the opponent's last card stays visible.</summary>
    internal static void LetOpponentCardDisappear()
    {
        // Without a shown card the button is left alone, since something else, such as a card
        // preview, may have hidden it.
        if (shownOpponentCard is null)
            return;
        shownOpponentCard = null;
        GameplayService.gameplayUIManager?.ToggleEndTurnVisiblity?.Invoke(true);
    }

    /// <summary>
    /// A destroyed card does not count as shown, even if the field still refers to it.
    /// </summary>
    static bool IsAnotherCardShown(SceneObject card) => shownOpponentCard.IsAlive() && shownOpponentCard != card;

    static void ShowOpponentCard(SceneObject card)
    {
        // The previous card shrinks away and loses its place in the field, so its own Dissolve no
        // longer brings back the button under the new card.
        if (IsAnotherCardShown(card))
            shownOpponentCard!.ScaleTo(0, 0.15f);
        shownOpponentCard = card;
        card.SetLayerWithChildren(Layers.OnTop);
        // The card covers the "End turn" button.
        Screen.ToggleEndTurnVisiblity?.Invoke(false);
    }

    static IEnumerator FlipToFront(SceneObject cardObject, RuntimeCard card, float seconds)
    {
        // The two parts add up to the full time: 0.5 seconds become 0.2 with the back and 0.3 with
        // the front.
        var (secondsShowingBack, secondsShowingFront) = (seconds * 0.4f, seconds * 0.6f);
        if (cardObject.IsAlive())
        {
            ShowOpponentCard(cardObject);
            cardObject.Get<CardView>()?.PopulateWithInfo(card);
            // The card is squeezed to almost no width, so the back can be removed unnoticed before
            // it widens again with the front showing.
            cardObject.ScaleTo(new Vector3(0.03f, 1, 1.1f), secondsShowingBack);
        }
        yield return WaitForSeconds(secondsShowingBack);
        if (cardObject.IsAlive())
        {
            cardObject.Get<CardView>()?.cardRender.SetBackVisibility(false);
            cardObject.ScaleTo(ReadingScale, secondsShowingFront).WithEase(Ease.OutBack);
        }
        yield return WaitForSeconds(secondsShowingFront);
    }

    static IEnumerator Dissolve(SceneObject card, string fxName)
    {
        // The opponent's card stays a little longer, unless the opponent does something else.
        for (var elapsed = 0f; shownOpponentCard == card && elapsed < ExtraReadingTime;
            elapsed += World.Current.Clock.Delta)
            yield return null;
        if (shownOpponentCard == card)
            LetOpponentCardDisappear();
        // A card that was replaced has already been shrunk by ShowOpponentCard, so it gets no
        // effect. The wait and the deactivation below still follow.
        if (card.IsAlive() && !IsAnotherCardShown(card))
        {
            EmitAt(fxName, card.Position, card.Rotation);
            card.Get<CardView>()?.Dissolve(Settings.Played.fxWaitTime);
        }
        yield return WaitForSeconds(Settings.Played.fxWaitTime);
        card.NullIfDestroyed()?.SetActive(false);
    }
}
