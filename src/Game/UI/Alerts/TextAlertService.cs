/*
 * Creates the alerts on its own canvas and keeps those still open in a list. All public methods go
 * through CreateAndShowAlert, which sets up the new alert, closes an earlier one with the same
 * text and moves overlapping ones up. The service's object is active only while alerts are open:
 * showing one activates it, and OnAlertClosed deactivates it after the last.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Alerts;

/// <summary>Shows short messages in front of all screens.</summary>
public sealed class TextAlertService : Component, IService
{
    /// <summary>
    /// Ordered from oldest to newest, which MoveOverlappingAlertsAbove relies on.
    /// </summary>
    readonly List<TextAlert> alerts = [];

    public Template TextAlertPrefab { get; set; } = null!;

    public SceneObject TextAlertSpawnParent { get; set; } = null!;

    public float DefaultAlertDuration { get; set; } = 3;

    public Canvas DisplayCanvas { get; set; } = null!;

    public static ServicePrefab Prefab => ServicePrefab.Create<TextAlertService>(service =>
    {
        var canvasObject = new SceneObject("Canvas_Alerts", service.Object) { Layer = Layers.UI };
        // The canvas ignores the pointer, so taps reach the screen behind the messages.
        service.DisplayCanvas = canvasObject.Add<Canvas>(canvas =>
            (canvas.Mode, canvas.ReceivesPointer, canvas.SortingOrder) = (CanvasMode.Overlay, false, 100));
        canvasObject.Add<CanvasScaler>();
        var area = canvasObject.AddArea("Alerts");
        // Some messages appear up to 300 units above this point and must still fit on the screen.
        area.Place(new(0.5f, 0.6f), Vector2.Zero, Vector2.Zero);
        service.TextAlertSpawnParent = area.Object;
        service.TextAlertPrefab = new Template("Alert", alert =>
        {
            alert.Add<CanvasGroup>();
            alert.Add<ArtworkImage>(background => background.IsRaycastTarget = false);
            // The text neither shrinks nor gets cut off, because the strip is sized to the text
            // instead.
            var label = alert.AddLabel(textId: 0, TextStyle.Caption with { Size = 45 });
            (label.TextMesh.SmallestFontSize, label.TextMesh.Overflow) = (null, TextOverflow.Visible);
            alert.Add<TextAlert>(textAlert => textAlert.Label = label);
        });
    });

    /// <param name="_duration">In seconds. 0 or less stands for the default duration.</param>
    /// <param name="_height">How far above its normal position the message appears.</param>
    public void ShowTextAlert(string _text, float _duration = -1, float _height = 0, Color _color = default) =>
        CreateAndShowAlert(alert => alert.SetText(_text), _duration, _height, _color);

    public void ShowTextAlert(int _textLocID, float _duration = -1, float _height = 0, Color _color = default) =>
        CreateAndShowAlert(alert => alert.SetText(_textLocID), _duration, _height, _color);

    /// <summary>
    /// The alert stays until Close is called on it or a newer alert with the same text replaces it.
    /// </summary>
    public TextAlert ShowAlertUntilClosed(int _textLocID, float _height) =>
        CreateAndShowAlert(alert => alert.SetText(_textLocID), float.PositiveInfinity, _height, default);

    TextAlert CreateAndShowAlert(Action<TextAlert> setText, float duration, float height, Color color)
    {
        Object.SetActive(true);
        // The camera is looked up for each alert, since the main camera can change between two
        // messages. Without one, the call throws before an alert is created.
        DisplayCanvas.Camera = World.Stage.MainCamera
            ?? throw new NullReferenceException("TextAlertService: No main camera found");
        var alert = TextAlertPrefab.Instantiate<TextAlert>(TextAlertSpawnParent);
        alert.OnAlertClosed += OnAlertClosed;
        // Must come before SetDuration, which reads the length of the text.
        setText(alert);
        alert.SetDuration(duration > 0 ? duration : DefaultAlertDuration);
        alert.SetHeight(height);
        alert.SetColor(color == default ? Color.White : color);
        // LateUpdate would also do this, but the check for overlaps below already needs the final
        // size.
        alert.FitToText();
        alerts.Add(alert);
        // Runs after the new alert is in the list. Otherwise, closing the only earlier alert would
        // empty the list and deactivate the service.
        alerts.Find(earlier => earlier != alert && earlier.Label.TextMesh.Text == alert.Label.TextMesh.Text)?.Close();
        MoveOverlappingAlertsAbove(alert);
        return alert;
    }

    /// <summary>
    /// Goes from the newest alert to the oldest and lifts each one that is too close to the last
    /// one placed. With strips 80 high and a gap of 20, the distance is 90, so three alerts at
    /// height 0 end up at 0, 90 and 180, the newest lowest.
    /// </summary>
    void MoveOverlappingAlertsAbove(TextAlert newest)
    {
        var lowerAlertArea = newest.Area;
        foreach (var earlier in Enumerable.Reverse(alerts).Skip(1))
        {
            var minDistance = (lowerAlertArea.Size.Y + earlier.Area.Size.Y + Theme.Gap) / 2;
            // An alert that is far enough away stays where it is and isn't used as the reference
            // for the next one.
            if (MathF.Abs(earlier.Area.AnchoredPosition.Y - lowerAlertArea.AnchoredPosition.Y) >= minDistance)
                continue;
            earlier.SetHeight(lowerAlertArea.AnchoredPosition.Y + minDistance);
            lowerAlertArea = earlier.Area;
        }
    }

    void OnAlertClosed(TextAlert alert)
    {
        alerts.Remove(alert);
        if (alerts.Count == 0)
            Object.SetActive(false);
    }
}
