/*
 * Ties one list entry to the player data it shows: SetData stores the data and writes the name
 * that the subclass returns, and a press hands the entry itself to the listeners of
 * onEntryPressed.
 */
namespace Korvu.Game.Screens.Social;

/// <summary>A player in one of the lists on the friends page.</summary>
public abstract class UI_Social_PlayerEntryBase<T> : Component, IPlayerEntry where T : class
{
    internal UILocLabelTextMesh playerNameLabel = null!;

    public event Action<UI_Social_PlayerEntryBase<T>>? onEntryPressed;

    public T data { get; private set; } = null!;

    public virtual void SetData(T _data)
    {
        // Must come first, since GetDisplayName reads data.
        data = _data;
        SetupVisualElement();
    }

    public virtual void SetupVisualElement() => playerNameLabel.SetTextDirectly(GetDisplayName());

    public abstract string GetDisplayName();

    public abstract string GetID();

    public RectTransform GetRectTransform() => RectTransform.Of(Object);

    public void UI_OnEntryPressed() => onEntryPressed?.Invoke(this);
}
