using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.Game;
using Quorvell.Events;

namespace Korvu.Cards;

// What the opponent plays is new to the player, who gets to read it. It lies open before the gong, which has nothing to say in his turn.
public static partial class CardAnimation
{
    const float ReadingSize = 3.1f;

    /// <summary>How long the face of an opponent's fighter is seen before he leaps out of it.</summary>
    internal const float FirstGlance = 0.4f;

    /// <summary>For the picture, the name and the numbers; for each word of the text; and for the longest one.</summary>
    const float Glance = 0.75f, Word = 0.065f, LongestReading = 1.7f;

    /// <summary>How long a card stays open after that when nothing else happens.</summary>
    const float Lingering = 3;

    static SceneObject? openCard;

    /// <summary>How long a card of the opponent lies open at least. What it does is seen meanwhile.</summary>
    internal static float ReadingTime(RuntimeCard card)
    {
        var face = CardRenderer.Describe(card.cardId, runtimeCard: card);
        var words = face.Description.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length + face.Keywords.Count;
        return MathF.Min(Glance + words * Word, LongestReading);
    }

    /// <summary>The opponent takes a card out of his hand. One that he plays turns over on its way; one that he loses shows only its back.</summary>
    public static Routine OpponentDragOut(SceneObject _transform, RuntimeCard card)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            // Where it goes is known once it has left the hand.
            yield return null;
            var (seconds, isPlayed) = (Settings.OpponentDragOut.timeToMove, GameplayService.gameplayUIManager?.IsArriving(card) == true);
            if (_transform.IsAlive())
            {
                var pivot = isPlayed ? Screen.opponentSpellPivot : Screen.opponentDragPoint;
                _transform.KillTweens();
                _transform.SetLayer(Layers.OnTop);
                _transform.MoveTo(pivot.Position, seconds).Along(Settings.OpponentDragOut.moveCurve);
                _transform.TurnTo(pivot.Rotation, seconds).Along(Settings.OpponentDragOut.moveCurve);
                EventManager.Fire(_transform, new Au_StartCardDrag());
            }
            if (isPlayed)
                yield return TurnOver(_transform, card, seconds);
            else
            {
                _transform.OrNone()?.ScaleTo(1, seconds);
                yield return WaitForSeconds(seconds);
            }
            if (_transform.IsAlive())
                EventManager.Fire(_transform, new Au_StopCardDrag());
            if (isPlayed)
                yield return LieOpen(_transform, card);
            else
                OnCardPlayed?.Invoke();
            if (_transform.IsAlive() && !IsPushedAway(_transform))
            {
                Emit("FX_Card_Dissolve_Opponent", _transform.Position, _transform.Rotation);
                _transform.Get<CardView>()?.Dissolve(Settings.Played.fxWaitTime);
            }
            yield return WaitForSeconds(Settings.Played.fxWaitTime);
            _transform.OrNone()?.SetActive(false);
        }
    }

    /// <summary>Something else begins: the card that has been left open goes.</summary>
    internal static void CloseOpenCard()
    {
        if (openCard is null)
            return;
        openCard = null;
        GameplayService.gameplayUIManager?.ToggleEndTurnVisiblity?.Invoke(true);
    }

    static bool IsPushedAway(SceneObject card) => openCard.IsAlive() && openCard != card;

    static void Open(SceneObject card)
    {
        // The one before it makes room.
        if (openCard.IsAlive() && openCard != card)
            openCard.ScaleTo(0, 0.15f);
        openCard = card;
        card.SetLayer(Layers.OnTop);
        Screen.ToggleEndTurnVisiblity?.Invoke(false);
    }

    static IEnumerator TurnOver(SceneObject back, RuntimeCard card, float seconds)
    {
        const float edge = 0.4f;
        if (back.IsAlive())
        {
            Open(back);
            // Its face is painted while only the back is seen.
            back.Get<CardView>()?.PopulateWithInfo(card);
            back.ScaleTo(new Vector3(0.03f, 1, 1.1f), seconds * edge);
        }
        yield return WaitForSeconds(seconds * edge);
        if (back.IsAlive())
        {
            back.Get<CardView>()?.cardRender.SetBackVisibility(false);
            back.ScaleTo(ReadingSize, seconds * (1 - edge)).With(Ease.OutBack);
        }
        yield return WaitForSeconds(seconds * (1 - edge));
    }

    /// <summary>Until it can be read, and then as long as the opponent does nothing else.</summary>
    static IEnumerator LieOpen(SceneObject card, RuntimeCard read)
    {
        yield return WaitForSeconds(ReadingTime(read));
        OnCardPlayed?.Invoke();
        for (var time = 0f; openCard == card && time < Lingering; time += World.Current.Clock.Delta)
            yield return null;
        if (openCard == card)
            CloseOpenCard();
    }
}
