/*
 * Builds the layers of the tutorial panel and hands out pooled overlays to show on them.
 * Initialise must run before ShowOverlay, as it makes one pool per template. ShowOverlay takes an
 * overlay from its pool and subscribes DisableOverlay, which puts it back when the overlay raises
 * OnOverlayContinue. Highlights also raise and lower darkenatorInFlight, which decides when the
 * dark layer fades. Other methods block input or fade the screen to black, and the fades share
 * FadeInLayer and FadeOutLayer.
 */
using Korvu.Engine.Tweens;
using Quorvell.Objects;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>Shows the tutorial's overlays, such as speech bubbles and highlights.</summary>
public sealed class PNL_FTUEOverlays : UIPanel
{
    const float darkenatorFadeDuration = 0.2f;

    CanvasGroup panelGroup = null!;

    public RectTransform overlaysContainer = null!, highlightContainer = null!;

    /// <summary>The dark background around highlights.</summary>
    public CanvasGroup highlightFader = null!;
    public CanvasGroup inputBlocker = null!, fadeToBlackPanel = null!;
    public Dictionary<OverlayType, ObjectPool<Overlay>> spawnedOverlays = [];

    /// <summary>The number of visible highlights.</summary>
    public int darkenatorInFlight;

    internal bool AreOverlaysHidden { set => panelGroup.Alpha = value ? 0 : 1; }

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_FTUEOverlays>(General_UIPanelIds.FTUEOverlays, static panel =>
        {
            panel.panelGroup = panel.Object.Add<CanvasGroup>();
            panel.highlightFader = AddLayer("Dark", static group => group.BlocksRaycasts = false);
            panel.highlightContainer =
                RectTransform.Of(AddLayer("Lamps", static group => group.BlocksRaycasts = false).Object);
            var highlightShade = panel.highlightFader.Object.Add<HighlightShade>(
                shade => shade.HighlightContainer = panel.highlightContainer.Object);
            highlightShade.RectTransform.Fill(-600, -600, -600, -600);
            panel.overlaysContainer =
                RectTransform.Of(AddLayer("Overlays", static group => group.BlocksRaycasts = false).Object);
            panel.inputBlocker = AddCover("Blocker", Color.Clear);
            // UnblockClicksButNotKeys leaves the blocker object active, and this scope with it, so
            // keys remain blocked while clicks get through.
            panel.inputBlocker.Object.Add<FocusScope>();
            panel.fadeToBlackPanel = AddCover("Black", Color.Parse("#1A0F1E"));

            CanvasGroup AddLayer(string name, Action<CanvasGroup> configure)
            {
                var layer = panel.Object.AddArea(name);
                layer.Fill();
                return layer.Object.Add(configure);
            }

            CanvasGroup AddCover(string name, Color color)
            {
                var layer = AddLayer(name, configure: static _ => { });
                layer.Area.Fill(-600, -600, -600, -600);
                layer.Object.Add<Image>(image => image.Color = color);
                return layer;
            }
        });

    public void Initialise(OverlayData _data)
    {
        foreach (var (type, template) in _data.overlays)
        {
            // Highlights go straight into the container that HighlightShade was given; each other
            // type gets a full-size area of its own.
            var container = highlightContainer;
            if (type != OverlayType.Highlight)
            {
                container = overlaysContainer.Object.AddArea($"{type} Container");
                container.Fill();
            }
            spawnedOverlays[type] = ObjectPool.CreateComponentPool<Overlay>(
                template.With(root => root.Get<Overlay>()!.SetOverlayType(type)), container.Object);
        }
    }

    public UIOverlay? ShowOverlay(OverlayType _type, Vector2 _positionSS, UIOverlayOrientation _orientation)
    {
        if (!spawnedOverlays.TryGetValue(_type, out var pool))
            throw new InvalidOperationException(
                $"The overlays panel has no template for overlays of the type {_type}.");
        // A type without a pool throws, but a pool that yields no UIOverlay is just logged, so
        // callers must be ready for null.
        if (!pool.GetNextItem(out var item) || item is not UIOverlay overlay)
        {
            Log.Error($"Cannot get the requested overlay type {_type}");
            return null;
        }
        if (_type == OverlayType.Highlight)
            Darken();
        overlay.SetOverlayPositionAndOrientation(_positionSS, _orientation);
        overlay.OnOverlayContinue += DisableOverlay;
        // InvokeContinue passes this type on to DisableOverlay, which uses it to find the pool, so
        // it has to match the pool the overlay came from.
        overlay.SetOverlayType(_type);
        return overlay;
    }

    public void DisableOverlay(Overlay _overlay, OverlayType _type)
    {
        if (!spawnedOverlays.TryGetValue(_type, out var pool))
        {
            Log.Error("PNL_FTUEOverlays: Cannot return the overlay, "
                + "as there is no object pool for that overlay's type. "
                + "Idk how we got here, I guess somebody messed with the spawned overlays. Please don't.");
            return;
        }
        if (_type == OverlayType.Highlight)
            Lighten();
        pool.ReturnItem(_overlay);
        // The overlay is reused, and a handler left behind would run twice after the next showing,
        // returning it twice and lowering the highlight count twice.
        _overlay.OnOverlayContinue -= DisableOverlay;
    }

    public void BlockInput()
    {
        Log.Info("blocking input");
        inputBlocker.Object.SetActive(true);
        SetClickBlocking(byInputBlocker: true, byOverlays: false);
    }

    /// <summary>Lets clicks reach the game where no overlay covers it. Keys stay blocked.</summary>
    internal void UnblockClicksButNotKeys() => SetClickBlocking(byInputBlocker: false, byOverlays: true);

    public void UnblockInput()
    {
        Log.Info("unblocking input");
        inputBlocker.Object.SetActive(false);
        SetClickBlocking(byInputBlocker: false, byOverlays: false);
    }

    /// <summary>
    /// BlockInput gives clicks to the blocker, UnblockClicksButNotKeys gives them to the overlays,
    /// and UnblockInput gives them to neither.
    /// </summary>
    void SetClickBlocking(bool byInputBlocker, bool byOverlays) =>
        (inputBlocker.BlocksRaycasts, overlaysContainer.Object.Get<CanvasGroup>()!.BlocksRaycasts) =
            (byInputBlocker, byOverlays);

    public void FadeToBlack(float duration) => FadeInLayer(fadeToBlackPanel, duration);

    public void UnFadeFromBlack(float duration) => FadeOutLayer(fadeToBlackPanel, duration);

    protected override void OnInit()
    {
        // The blocker keeps its alpha, because its image is already clear and BlockInput switches
        // it on without a fade.
        highlightFader.Alpha = fadeToBlackPanel.Alpha = 0;
        foreach (var layer in (ReadOnlySpan<CanvasGroup>)[highlightFader, inputBlocker, fadeToBlackPanel])
            layer.Object.SetActive(false);
    }

    void Darken()
    {
        darkenatorInFlight++;
        FadeInLayer(highlightFader, darkenatorFadeDuration);
    }

    void Lighten()
    {
        Log.Info("Fade Out Darkenator");
        // With two highlights, the first to go lowers the count from 2 to 1 and the dark stays;
        // the second brings it to 0 and starts the fade.
        if (--darkenatorInFlight <= 0)
            FadeOutLayer(highlightFader, darkenatorFadeDuration);
    }

    static void FadeInLayer(CanvasGroup layer, float duration)
    {
        // Ends a fade that may still be running on the layer, which would otherwise go on changing
        // the same alpha.
        layer.Object.KillTweens();
        layer.Object.SetActive(true);
        if (duration > 0)
            layer.FadeTo(1, duration);
        else
            layer.Alpha = 1;
    }

    static void FadeOutLayer(CanvasGroup layer, float duration)
    {
        layer.Object.KillTweens();
        // The layer stays active until it is fully transparent; switching it off at once would cut
        // the fade short.
        layer.FadeTo(0, duration).Then(() => layer.Object.SetActive(false));
    }
}
