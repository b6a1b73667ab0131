/*
 * Shows an overlay with analytics ids after a secret sequence of taps. The static showMenu holds
 * what is wanted and the field menu what exists; Update compares the two and creates or destroys
 * the overlay. The tap pattern and the close button therefore only set showMenu, as other code may
 * do. The ids are static properties, set from outside, and their values are read when the overlay
 * is created.
 */
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Rendering;
using Korvu.Engine.Text;

namespace Quorvell.Analytics;

/// <summary>Shows testers which ids the game uses for analytics.</summary>
public sealed class AnalyticsDebugMenu : Component
{
    const bool Left = true, Right = false;

    /// <summary>
    /// Eight taps, with at most half a second from one to the next; the last must be held for more
    /// than three seconds.
    /// </summary>
    readonly TapPattern secretTaps = new(Left, Left, Right, Right, Left, Right, Left, Right);
    SceneObject? menu;

    public static bool showMenu { get; set; }

    public static string AdvertisingID { get; set; } = "";

    public static string AttributionAppToken { get; set; } = "";

    public static bool AttributionUsesSandbox { get; set; }

    /// <summary>Comes from the service that finds out which advertisement brought the player.</summary>
    public static string AttributionId { get; set; } = "";

    protected override void Update()
    {
        var input = World.Input;
        var touchBegan = input.TouchCount > 0 && input.GetTouch(0).Phase == TouchPhase.Began;
        var isTouching = input.TouchCount > 0
            && input.GetTouch(0).Phase is not (TouchPhase.Ended or TouchPhase.Canceled);
        // The exact middle counts as right.
        var isOnLeft = input.PointerPosition.X < World.Screen.Width / 2f;
        if (secretTaps.Update(touchBegan, isTouching, isOnLeft, Time.UnscaledNow))
            showMenu = true;
        // The wanted and the actual state agree, so nothing has to change. A menu that was
        // destroyed elsewhere counts as absent and is created again while showMenu is true.
        if (showMenu == menu.IsAlive())
            return;
        if (showMenu)
            CreateMenu();
        else
            menu!.DestroyNow();
    }

    /// <summary>
    /// Keeps the length visible: "abcdef" becomes "**cdef". Tokens of up to four characters are
    /// shown whole.
    /// </summary>
    static string HideAllButLastFour(string token) =>
        token.Length <= 4 ? token : new string('*', token.Length - 4) + token[^4..];

    void CreateMenu()
    {
        menu = new SceneObject("Analytics debug menu", Object);
        menu.Add<CanvasScaler>();
        // The last sorting layer and a nearly maximal order put the menu above the game's other
        // canvases.
        menu.Add<Canvas>(canvas => (canvas.Mode, canvas.SortingLayer, canvas.SortingOrder) =
            (CanvasMode.Overlay, SortingLayers.Names[^1], short.MaxValue - 1));
        new SceneObject("Background", menu).Add<Image>(image => image.Color = Color.Black.WithAlpha(0.98f))
            .RectTransform.Fill(15, 15, 15, 15);

        string[] rows =
        [
            "Advertising ID: " + AdvertisingID,
            "Attribution app token: " + HideAllButLastFour(AttributionAppToken),
            "Attribution sandbox: " + AttributionUsesSandbox,
            "Attribution advertising ID: " + AttributionId,
        ];
        // Rows are 54 units apart, from -54 for the first to -216 for the fourth.
        for (var i = 0; i < rows.Length; i++)
            AddText(rows[i], menu).Place(new Vector2(0, 1), new Vector2(96, -54 - i * 54), new Vector2(1600, 48));

        var closeButton = new SceneObject("Close", menu);
        closeButton.Add<Image>(image => image.Color = new Color(0.5f, 0.5f, 0.5f))
            .RectTransform.Place(Vector2.One, new Vector2(-30, -30), new Vector2(72));
        // The menu is not destroyed inside its own click handler; the next Update does it.
        closeButton.Add<Button>().OnClick += () => showMenu = false;
        AddText("X", closeButton, TextAlignment.Center).Fill();
    }

    static RectTransform AddText(string line, SceneObject parent, TextAlignment alignment = TextAlignment.Left)
    {
        // Rich text is off, so that ids appear character for character.
        var text = new SceneObject("Text", parent).Add<TextMesh>();
        (text.Text, text.FontSize, text.Alignment, text.IsRichText) = (line, 32, alignment, false);
        return text.RectTransform;
    }
}
