using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Decks;

/// <summary>Follows the pointer on a screen with cards.</summary>
sealed class CardCursor
{
    Vector2 screenPosition;

    public bool m_isCursorDown { get; private set; }

    public Vector3 Position => new(screenPosition, 0);

    public void Reset() => m_isCursorDown = false;

    /// <summary>Call this once in each frame.</summary>
    /// <param name="onPress">Called with the tile on which the pointer is pressed.</param>
    /// <param name="onRelease">Called with the position at which the pointer is released.</param>
    public void Follow<TTile>(World world, Action<TTile> onPress, Action<Vector2> onRelease)
        where TTile : DeckBuilding_CardBase
    {
        var touch = world.Input.TouchCount == 1 ? world.Input.GetTouch(0) : default(Touch?);
        screenPosition = touch?.Position ?? screenPosition;
        if (touch is { Phase: TouchPhase.Began })
        {
            m_isCursorDown = true;
            if (!world.Pointer.IsPressIgnored && world.Pointer.Find(screenPosition)?.GetInParents<TTile>() is { } tile)
                onPress(tile);
        }
        else if (touch is { Phase: TouchPhase.Ended or TouchPhase.Canceled })
        {
            m_isCursorDown = false;
            onRelease(screenPosition);
        }
    }
}
