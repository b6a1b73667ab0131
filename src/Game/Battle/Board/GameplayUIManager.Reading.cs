using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;

namespace Korvu.Gameplay;

// A pointer that only rests on a card of the hand brings it close enough to be read.
public sealed partial class GameplayUIManager
{
    const float ReadingScale = 1.8f, ReadingTime = 0.16f, ReadingMargin = 1.2f, ReadingWidth = 1.2f;

    /// <summary>On a card that is lifted so far, letters of this size have 18 pixels at 1280 x 720.</summary>
    const float ReadableText = 31;

    /// <summary>
    /// The cards of a full hand keep their size and overlap. They become smaller only where less than this share of
    /// each stayed free.
    /// </summary>
    const float FreeShare = 0.78f, UsualSize = 1.08f, SmallestSize = 0.7f;

    /// <summary>How far it rises, so that its foot stays on the screen.</summary>
    static readonly Vector3 ReadingPlace = new(0, 0.3f, 1.22f);

    SceneObject? readCard;

    /// <summary>
    /// Where the pointer lay when the turn began. Until it moves, the card below stays in the hand: there is something
    /// else to read.
    /// </summary>
    Vector2? restingPointer;

    /// <summary>The card of the hand that the player reads.</summary>
    internal CardView? ReadCard => readCard.OrNull()?.Get<CardView>();

    /// <summary>A card in its place in the hand tells what it does only while it is read.</summary>
    /// <param name="width">What its neighbours leave for it.</param>
    internal void PutAway(CardView card, float width)
    {
        var whole = BattleTemplates.HandCardSize.X;
        var size = card.RestingSize = Math.Clamp(width / whole / FreeShare, SmallestSize, UsualSize);
        if (card.cardRender is CardRenderHand render)
            render.IsPartlyCovered = width < whole * size * 0.95f;
        if (card.Object == readCard)
            return;
        ShowText(card.Object, false);
        card.Object.Children[0].ScaleTo(size, ReadingTime);
    }

    void Read(SceneObject? card)
    {
        if (restingPointer == World.Input.PointerPosition)
            card = null;
        else
            restingPointer = null;
        // A hand that is laid out anew puts its cards in order.
        card?.Get<CardView>()!.SetOrder(Orders.Lifted - Orders.Hand);
        if (card == readCard)
            return;
        if (readCard.IsAlive())
        {
            var view = readCard.Get<CardView>()!;
            Pose(readCard, Vector3.Zero, Quaternion.Identity, view.RestingSize);
            ShowText(readCard, false);
            view.SetOrder(Math.Max(0, State.currentPlayer?.HandCards.IndexOf(view) ?? 0));
        }
        readCard = card;
        if (card is null)
            return;
        ShowText(card, true);
        var scale = ReadingScaleOf(card.Get<CardView>()!.card);
        var more = (scale - ReadingScale) / 2 * BattleTemplates.HandCardSize;
        // Beside the hand stand the player's board, which covers everything, and the edge of the screen.
        var (left, right) = (playerHandLeftExtent.X + ReadingMargin + more.X, handReadingEnd - ReadingWidth - more.X);
        var aside = right < left ? 0 : Math.Clamp(card.Position.X, left, right) - card.Position.X;
        // Below the foot of a usual card there is still some room.
        Pose(card, ReadingPlace + new Vector3(aside, 0, more.Y * 0.6f), Quaternion.Inverse(card.LocalRotation), scale);
    }

    /// <summary>A card with a long text comes closer than others.</summary>
    static float ReadingScaleOf(RuntimeCard card) =>
        ReadingScale * MathF.Max(1, ReadableText / HandFace.TextSizeOf(CardRenderer.CreateCardFace(card.cardId)));

    internal static void ShowText(SceneObject card, bool isShown)
    {
        if (card.Get<CardView>()?.cardRender is CardRenderHand render)
            render.ShowsShortFace = !isShown;
    }

    static void Pose(SceneObject card, Vector3 place, Quaternion rotation, float scale)
    {
        var face = card.Children[0];
        face.KillTweens();
        face.MoveLocalTo(place, ReadingTime);
        face.TurnLocalTo(rotation, ReadingTime);
        face.ScaleTo(scale, ReadingTime);
    }
}
