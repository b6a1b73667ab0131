/*
 * Lays out the master buttons and keeps them in step with the selection, which AIMastersService
 * holds. After AddTo, OnInit must run to connect the items to this menu. A click comes back
 * through SetAiMaster, which stores the choice and refreshes the items.
 */
namespace Korvu.Game.Screens.MainMenu;

/// <summary>The buttons with which the player chooses a master, who is a computer opponent.</summary>
public sealed class UI_MainMenu_AiMastersMenu : Component
{
    const int MasterCount = 7, ColumnCount = 4;
    const float ItemDistance = 136;

    readonly List<UI_MainMenu_AiMastersItem> masterSelectionItems = [];

    internal static UI_MainMenu_AiMastersMenu AddTo(SceneObject parent)
    {
        var area = parent.AddArea("Masters");
        area.Place(Vector2.Zero, new(0, 490), new(540, 420));
        var menu = area.Object.Add<UI_MainMenu_AiMastersMenu>();
        for (var i = 0; i < MasterCount; i++)
        {
            var item = UI_MainMenu_AiMastersItem.AddTo(area.Object, i);
            // The second row is shifted by half a distance: item 5 is in row 1, column 1, at x =
            // 136 + 68 = 204 and y = -136.
            var (row, column) = (i / ColumnCount, i % ColumnCount);
            item.Area.Place(new(0, 1),
                new(column * ItemDistance + row * ItemDistance / 2, -row * ItemDistance), new(128, 128));
            menu.masterSelectionItems.Add(item);
        }
        return menu;
    }

    public void OnInit()
    {
        foreach (var item in masterSelectionItems)
            item.InitButton(this);
        Refresh();
    }

    public void Refresh()
    {
        foreach (var item in masterSelectionItems)
            item.RefreshButton();
    }

    public void SetAiMaster(int masterToSet)
    {
        AIMastersService.instance.SetSelectedMaster(masterToSet);
        // Refreshes the whole list, because the master selected before must lose its highlight
        // too.
        Refresh();
    }
}
