/*
 * Gives the rectangle, display name and ID of a player entry.
 */
namespace Korvu.Game.Screens.Social;

public interface IPlayerEntry
{
    RectTransform GetRectTransform();

    string GetDisplayName();

    string GetID();
}
