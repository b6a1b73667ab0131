namespace Korvu.Game.Screens.Social;

/// <summary>A player in one of the lists.</summary>
public interface IPlayerEntry
{
    RectTransform GetRectTransform();

    string GetDisplayName();

    string GetID();
}
