/*
 * Shows whether a page is selected, looking up the Button on first use.
 */
namespace Korvu.Game.Screens.Collection;

/// <summary>Currently unused.</summary>
public sealed class Kavomari_PageButton : Component
{
    Button? m_button;

    public void Refresh(bool isActive) => (m_button ??= Get<Button>()!).IsSelected = isActive;
}
