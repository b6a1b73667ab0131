namespace Korvu.Game.Screens.Collection;

/// <summary>
/// A button for one page, highlighted while that page is open. Currently unused, because the house scrolls with arrows.
/// </summary>
public sealed class Kavomari_PageButton : Component
{
    Button? m_button;

    public void Refresh(bool isActive) => (m_button ??= Get<Button>()!).IsSelected = isActive;
}
