namespace Korvu.Game.DebugMenu;

/// <summary>The base class of menus for developers. Currently unused.</summary>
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
    /// <summary>Lets the player exchange another daily and another weekly quest.</summary>
    public void UI_ResetQuestRerolls() => Array.Fill(QuestsService.DEBUG_FORCEREROLL, true);
}
