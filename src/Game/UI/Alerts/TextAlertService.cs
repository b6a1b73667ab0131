using Korvu.Engine.Text;

namespace Korvu.Game.UI.Alerts;

/// <summary>Shows short messages above every screen. Several can be visible at the same time.</summary>
public sealed class TextAlertService : Component, IService
{
    readonly List<TextAlert> alerts = [];

    public Template TextAlertPrefab { get; set; } = null!;

    public SceneObject TextAlertSpawnParent { get; set; } = null!;

    public float DefaultAltertDuration { get; set; } = 3;

    public Canvas DisplayCanvas { get; set; } = null!;

    /// <summary>Creates the service with its canvas and the template of a message.</summary>
    public static ServicePrefab Prefab => ServicePrefab.Create<TextAlertService>(service =>
    {
        var item = new SceneObject("Canvas_Alerts", service.Object) { Layer = Layers.UI };
        service.DisplayCanvas = item.Add<Canvas>(canvas =>
            (canvas.Mode, canvas.ReceivesPointer, canvas.SortingOrder) = (CanvasMode.Overlay, false, 100));
        item.Add<CanvasScaler>();
        var area = item.AddArea("Alerts");
        // Messages can appear up to 300 above this point and must still be on the screen.
        area.At(new(0.5f, 0.6f), Vector2.Zero, Vector2.Zero);
        service.TextAlertSpawnParent = area.Object;
        service.TextAlertPrefab = new Template("Alert", alert =>
        {
            alert.Add<CanvasGroup>();
            alert.Add<Painting>(strip => strip.RaycastTarget = false);
            var label = alert.AddLabel(0, TextStyle.Caption with { Size = 45 });
            (label.TextMesh.SmallestSize, label.TextMesh.Overflow) = (null, TextOverflow.Overflow);
            alert.Add<TextAlert>(textAlert => textAlert.Label = label);
        });
    });

    /// <param name="_duration">In seconds. 0 or less means the default.</param>
    /// <param name="_color">Transparent black means white.</param>
    public void ShowTextAlert(string _text, float _duration = -1, float _height = 0, Color _color = default) =>
        CreateAndShowAlert(alert => alert.SetText(_text), _duration, _height, _color);

    public void ShowTextAlert(int _textLocID, float _duration = -1, float _height = 0, Color _color = default) =>
        CreateAndShowAlert(alert => alert.SetText(_textLocID), _duration, _height, _color);

    /// <summary>Shows a message until it is closed.</summary>
    public TextAlert HoldTextAlert(int _textLocID, float _height) =>
        CreateAndShowAlert(alert => alert.SetText(_textLocID), float.PositiveInfinity, _height, default);

    TextAlert CreateAndShowAlert(Action<TextAlert> setText, float duration, float height, Color color)
    {
        Object.SetActive(true);
        DisplayCanvas.Camera = World.Stage.MainCamera
            ?? throw new NullReferenceException("TextAlertService: No main camera found");
        var alert = TextAlertPrefab.Instantiate<TextAlert>(TextAlertSpawnParent);
        alert.OnAlertClosed += OnAlertClosed;
        setText(alert);
        alert.SetDuration(duration > 0 ? duration : DefaultAltertDuration);
        alert.SetHeight(height);
        alert.SetColor(color == default ? Color.White : color);
        alert.FitToText();
        alerts.Add(alert);
        // A message that repeats an earlier one replaces it.
        alerts.Find(earlier => earlier != alert && earlier.Label.TextMesh.Text == alert.Label.TextMesh.Text)?.Close();
        MakeRoomFor(alert);
        return alert;
    }

    /// <summary>Moves earlier messages up where the new one would cover them.</summary>
    void MakeRoomFor(TextAlert newest)
    {
        var below = newest.Area;
        foreach (var earlier in Enumerable.Reverse(alerts).Skip(1))
        {
            var distance = (below.Size.Y + earlier.Area.Size.Y + Theme.Gap) / 2;
            if (MathF.Abs(earlier.Area.AnchoredPosition.Y - below.AnchoredPosition.Y) >= distance)
                continue;
            earlier.SetHeight(below.AnchoredPosition.Y + distance);
            below = earlier.Area;
        }
    }

    void OnAlertClosed(TextAlert alert)
    {
        alerts.Remove(alert);
        if (alerts.Count == 0)
            Object.SetActive(false);
    }
}
