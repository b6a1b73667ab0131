/*
 * Gives the tutorial's instructions a single entry point for overlays, fades and input blocking.
 * InitialiseService loads the overlay data, prepares the overlay panel and creates one world-space
 * arrow; it must run before anything is shown. Screen overlays are then created by the panel,
 * while the service reuses its own arrow. Both are hidden while the battle table is covered.
 */
using Korvu.Engine.Storage;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Tutorial.Anchors;
using Quorvell.Events;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// Shows the tutorial's overlays, such as speech bubbles. In names, SS stands for screen space and WS for world space.
/// </summary>
[DependsOn(typeof(UIPanelService))]
public sealed class FTUEOverlayService : IServiceStandard
{
    const string overlaysResourcePath = OverlayData.ResourcePath;

    UIPanelService uIPanelService = null!;
    PNL_FTUEOverlays? overlaysPanel;
    OverlayData? overlays;
    WSArrowOverlay? wsArrow;

    public bool Initialised { get; private set; }

    public bool Initialising { get; private set; }

    public void InitEssentials() { }

    public void InitFinal() { }

    public void InitialiseService()
    {
        // A repeated call must not create a second arrow or a second event listener.
        if (Initialised)
            return;
        Initialising = true;
        LazyLoadOverlays();
    }

    /// <summary>Returns null if the anchor does not exist.</summary>
    public UIOverlay? ShowOverlay(OverlayType _type, OverlayAnchor _anchor, string instanceID,
        UIOverlayOrientation _orientation)
    {
        if (!AnchorRegistry.TryGetAnchorMarker(_anchor, out var marker, instanceID))
        {
            Log.Error($"Could not get anchor marker {_anchor}");
            return null;
        }
        // The overlay is positioned first, since ReplicateRect adjusts that position; only then
        // does it start to follow the marker.
        var overlay = ShowOverlay(_type, marker.GetAnchorPositionSS(), _orientation);
        // Only markers in screen space supply a rectangle. For those in world space,
        // HighlightOverlay derives its size from the marked object's scale.
        if (marker.space == AnchorReplicationSpace.Screen)
            overlay?.ReplicateRect(marker.GetSSRect());
        overlay?.Follow(marker);
        return overlay;
    }

    public UIOverlay? ShowOverlay(OverlayType _type, Vector2 _positionSS, UIOverlayOrientation _orientation)
    {
        // The panel is fetched only if it is active; otherwise there is no turn history to close.
        if (uIPanelService.AnyPanelIsActive<PNL_GameplayUI>())
            uIPanelService.GetPanel<PNL_GameplayUI>().CloseTurnHistory();
        overlaysPanel!.Object.SetActive(true);
        return overlaysPanel.ShowOverlay(_type, _positionSS, _orientation);
    }

    /// <summary>
    /// Returns null if either anchor is missing, and then leaves the current arrow as it is.
    /// </summary>
    public WSArrowOverlay? ShowWSArrow(OverlayAnchor _arrowOrigin, OverlayAnchor _arrowEndPoint,
        string _originInstance, string _endPointInstance) =>
        AnchorRegistry.TryGetAnchorMarker(_arrowOrigin, out var origin, _originInstance)
            && AnchorRegistry.TryGetAnchorMarker(_arrowEndPoint, out var end, _endPointInstance)
            ? ShowWSArrow(origin.GetAnchorPositionWS(), end.GetAnchorPositionWS()) : null;

    /// <summary>
    /// Moves the one shared arrow, so a second call replaces the first arrow instead of adding
    /// another.
    /// </summary>
    public WSArrowOverlay ShowWSArrow(Vector3 _arrowOrigin, Vector3 _arrowEndPoint)
    {
        wsArrow!.Object.SetActive(true);
        wsArrow.SetArrowPositions(_arrowOrigin, _arrowEndPoint);
        wsArrow.World.Audio.Play("FTUE_Attention_1");
        return wsArrow;
    }

    /// <summary>
    /// Like the other input and fade methods, this does nothing before initialisation, whereas
    /// showing an overlay then throws.
    /// </summary>
    public void BlockInput() => overlaysPanel?.BlockInput();

    internal void UnblockClicksButNotKeys() => overlaysPanel?.UnblockClicksButNotKeys();

    public void UnblockInput() => overlaysPanel?.UnblockInput();

    public void FadeToBlack(float duration) => overlaysPanel?.FadeToBlack(duration);

    public void UnFadeFromBlack(float duration) => overlaysPanel?.UnFadeFromBlack(duration);

    void LazyLoadOverlays()
    {
        overlays = Resources.Load<OverlayData>(overlaysResourcePath)!;
        overlaysPanel = uIPanelService.GetPanel<PNL_FTUEOverlays>();
        overlaysPanel.Initialise(overlays);
        wsArrow = overlays.WSArrowPrefab.Instantiate<WSArrowOverlay>(active: false);
        // The service keeps this instance for later calls, so it must survive a change of scene.
        wsArrow.Object.KeepAcrossScenes();
        wsArrow.SetOverlayType(OverlayType.DirectionArrow);
        // Continuing only deactivates the arrow, so that ShowWSArrow can activate it again.
        wsArrow.OnOverlayContinue += (arrow, _) =>
        {
            arrow.Object.SetActive(false);
            arrow.World.Audio.Play("FTUE_Attention_1");
        };
        EventManager.Listen<BattleTableCoveredEvent>((_, battleTable) => overlaysPanel.AreOverlaysHidden =
            wsArrow.IsHidden = battleTable.isCovered);
        (Initialised, Initialising) = (true, false);
        Log.Info("FTUE Service Initialised");
    }
}
