using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Blackboards;
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Controllers;

public sealed class MainMenuInstructionController : FTUEInstructionController<MainMenuBlackboard>
{
    public Template anchorMarkerPrefab = null!;

    public override void StartController()
    {
        // Otherwise a quick player could start a match before the first instruction.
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
            // When the menu opens, it closes all other panels. That would include the first instruction's dialogue.
            yield return Wait.Until(() => FSM_Hub.MenuIsReady);
            base.StartController();
        }
    }

    void SetupAnchors(PNL_MainMenu menu, PNL_NavBar navBar)
    {
        SetAnchor(menu.GetRightRect(), MainMenuAnchors.GameModesWindow, pivot: new(0, 0.5f),
            overhang: new(18, -136, 18, 0));
        SetAnchor(menu.GetLoadoutSwapRect(), MainMenuAnchors.DeckSelectionButton, pivot: new(0.5f, 0));
        SetAnchor(menu.GetFirstChestRect(), MainMenuAnchors.FirstChest, pivot: new(0.5f, 1), overhang: new(32));
        SetAnchor(menu.GetKorvuArea(), MainMenuAnchors.Kavomari, pivot: new(1, 0.5f),
            overhang: new(-400, -280, -400, -100));
        SetAnchor(navBar.GetDecksButton().GetRectTransform(), MainMenuAnchors.DecksNavButton, pivot: new(1, 0.5f));
        SetAnchor(navBar.GetKavomariButton().GetRectTransform(), MainMenuAnchors.KavomariNavButton,
            pivot: new(1, 0.5f));
    }

    /// <param name="overhang">
    /// How far the marked area extends beyond the target, in the order left, bottom, right, top. With negative values,
    /// it is smaller than the target.
    /// </param>
    void SetAnchor(RectTransform target, OverlayAnchor anchor, Vector2 pivot, Vector4 overhang = default)
    {
        var marker = anchorMarkerPrefab.Instantiate<AnchorMarker>(target.Object);
        if (marker.space == AnchorReplicationSpace.World)
            Log.Error("Trying to use a world-space anchor marker "
                + "to set screen space positions in MainMenuInstructionController!!");
        marker.SetMarkerAnchor(anchor);
        var area = RectTransform.Of(marker.Object);
        area.Pivot = pivot;
        area.Fill(-overhang.X, -overhang.Y, -overhang.Z, -overhang.W);
    }
}
