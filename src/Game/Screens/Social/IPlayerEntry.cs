namespace Korvu.Game.Screens.Social;

/// <summary>Somebody in one of the lists, as the side panel sees him.</summary>
public interface IPlayerEntry
{
    RectTransform GetRectTransform();

    string GetDisplayName();

    string GetID();
}
