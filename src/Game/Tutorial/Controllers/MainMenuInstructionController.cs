using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Blackboards;
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>Shows the player around the menus.</summary>
public sealed class MainMenuInstructionController : FTUEInstructionController<MainMenuBlackboard>
{
    public Template anchorMarkerPrefab = null!;

    public override void StartController()
    {
        // Prevents a quick player from starting a match before this stage begins.
        Service.Get<FTUEOverlayService>().BlockInput();
        var panels = Service.Get<UIPanelService>();
        var navBar = panels.GetPanel<PNL_NavBar>();
        navBar.Locked = false;
        if (GameFSM.FSM.CurrentState?.Name != "Hub")
            GameFSM.FSM.ChangeState("Hub");
        if (!FSM_Hub.FSM.IsInState("MainMenu"))
            FSM_Hub.FSM.ChangeState("MainMenu");
        navBar.SetButtonStates(PNL_NavBar.State.MainMenu);
        SetupAnchors(panels.GetPanel<PNL_MainMenu>(), navBar);
        StartRoutine(StartWhenMenuIsReady());

        IEnumerator StartWhenMenuIsReady()
        {
            // When the menu opens, it closes all other panels. So the first dialogue has to wait.
            yield return Wait.Until(() => FSM_Hub.MenuIsReady);
            base.StartController();
        }
    }

    void SetupAnchors(PNL_MainMenu menu, PNL_NavBar navBar)
    {
        SetAnchor(menu.GetRightRect(), MainMenuAnchors.GameModesWindow, new(0, 0.5f), new(18, -136, 18, 0));
        SetAnchor(menu.GetLoadoutSwapRect(), MainMenuAnchors.DeckSelectionButton, new(0.5f, 0));
        SetAnchor(menu.GetFirstChestRect(), MainMenuAnchors.FirstChest, new(0.5f, 1), new(32));
        SetAnchor(menu.GetKavomariRect(), MainMenuAnchors.Kavomari, new(1, 0.5f), new(-400, -280, -400, -100));
        SetAnchor(navBar.GetDecksButton().GetRectTransform(), MainMenuAnchors.DecksNavButton, new(1, 0.5f));
        SetAnchor(navBar.GetKavomariButton().GetRectTransform(), MainMenuAnchors.KavomariNavButton, new(1, 0.5f));
    }

    /// <param name="padding">How far the marked area extends beyond the target: left, below, right and above.</param>
    void SetAnchor(RectTransform target, OverlayAnchor anchor, Vector2 pivot, Vector4 padding = default)
    {
        var marker = anchorMarkerPrefab.Instantiate<AnchorMarker>(target.Object);
        if (marker.space == AnchorReplicationSpace.World)
            Log.Error("Trying to use a world-space anchor marker "
                + "to set screen space positions in MainMenuInstructionController!!");
        marker.SetMarkerAnchor(anchor);
        var area = RectTransform.Of(marker.Object);
        area.Pivot = pivot;
        area.Fill(-padding.X, -padding.Y, -padding.Z, -padding.W);
    }
}
