namespace Korvu.Game.Screens.Collection;

/// <summary>A key to one page, which is lit while that page is open. Idle: arrows turn the pages.</summary>
public sealed class Kavomari_PageButton : Component
{
    Button? m_button;

    public void Refresh(bool isActive) => (m_button ??= Get<Button>()!).IsChosen = isActive;
}
