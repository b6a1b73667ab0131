/*
 * Turns the world's touch input into one callback for a press on a tile and one for a release. The
 * last position and the down state stay readable between those events.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Decks;

/// <summary>Follows the pointer on a screen with cards.</summary>
sealed class CardCursor
{
    Vector2 screenPosition;

    public bool m_isCursorDown { get; private set; }

    public Vector3 Position => new(screenPosition, 0);

    public void Reset() => m_isCursorDown = false;

    public void Update<TCard>(World world, Action<TCard> onCardPress, Action<Vector2> onRelease)
        where TCard : DeckBuilding_CardBase
    {
        // With no touch or with several at once this is null, so the position and the down state
        // stay as they were and neither callback runs.
        var touch = world.Input.TouchCount == 1 ? world.Input.GetTouch(0) : default(Touch?);
        screenPosition = touch?.Position ?? screenPosition;
        if (touch is { Phase: TouchPhase.Began })
        {
            m_isCursorDown = true;
            if (!world.Pointer.IsPressIgnored && world.Pointer.Find(screenPosition)?.GetInParents<TCard>() is { } card)
                onCardPress(card);
        }
        else if (touch is { Phase: TouchPhase.Ended or TouchPhase.Canceled })
        {
            m_isCursorDown = false;
            onRelease(screenPosition);
        }
    }
}
