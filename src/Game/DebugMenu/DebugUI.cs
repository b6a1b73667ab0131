/*
 * Provides a base class with empty hooks that debug panels can override, and two panels derived
 * from it, one of which sets all flags for forced quest rerolls.
 */
namespace Korvu.Game.DebugMenu;

/// <summary>Currently unused.</summary>
public class DebugUI : Component
{
    public virtual void OnInit() { }

    public virtual void OnShown() { }

    public virtual void OnHide() { }

    public virtual void OnPanelClosed() { }
}

/// <summary>Currently unused.</summary>
public sealed class DebugUI_Gameplay : DebugUI;

/// <summary>Currently unused.</summary>
public sealed class DebugUI_BattleMenu : DebugUI
{
    public void UI_ResetQuestRerolls() => Array.Fill(QuestsService.DEBUG_FORCEREROLL, true);
}
