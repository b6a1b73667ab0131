namespace Korvu.Game.Screens.Social;

/// <summary>A player in a list, such as the friends or the blocked players.</summary>
public interface IPlayerEntry
{
    RectTransform GetRectTransform();

    string GetDisplayName();

    string GetID();
}
