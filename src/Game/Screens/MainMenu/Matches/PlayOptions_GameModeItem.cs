/*
 * Sends a click on a mode button to the panel, which decides the selection and sets the highlight
 * through UpdateItemState.
 */
namespace Korvu.Game.Screens.MainMenu;

public sealed class PlayOptions_GameModeItem : Component
{
    internal PNL_PlayOptions pnl_Manager = null!;
    internal Button highlightItem = null!;
    internal GameModeType mode;

    public void Select() => pnl_Manager.SelectOrDeselectMode(mode);

    public void UpdateItemState(bool selected) => highlightItem.IsSelected = selected;
}
