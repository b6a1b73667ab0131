namespace Korvu.Game.DebugMenu;

/// <summary>
/// A menu for developers that reacts to the panel it belongs to. Currently unused: no screen contains the menu.
/// </summary>
public class DebugUI : Component
{
    public virtual void OnInit() { }

    public virtual void OnShown() { }

    public virtual void OnHide() { }

    public virtual void OnPanelClosed() { }
}

/// <summary>Currently unused: no screen contains the menu.</summary>
public sealed class DebugUI_Gameplay : DebugUI;

/// <summary>Currently unused: no screen contains the menu.</summary>
public sealed class DebugUI_BattleMenu : DebugUI
{
    /// <summary>Lets the player exchange quests again.</summary>
    public void UI_ResetQuestRerolls() => Array.Fill(QuestsService.DEBUG_FORCEREROLL, true);
}
