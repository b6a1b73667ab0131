using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Alerts;

/// <summary>A short message that fades away by itself.</summary>
public sealed class TextAlert : Component
{
    const float WidestText = 1100, Margin = 65, ReactionTime = 0.8f, TimePerLetter = 0.06f;

    Routine? despawnTimer;

    /// <summary>Raised just before the message is destroyed.</summary>
    public event Action<TextAlert>? OnAlertClosed;

    public UILocLabelTextMesh Label { get; set; } = null!;

    /// <summary>
    /// Shows the message for half of this time, or longer if the player needs more time to read it. Then the message
    /// fades out during the other half.
    /// </summary>
    public void SetDuration(float _duration)
    {
        StopRoutine(despawnTimer);
        var readingTime = ReactionTime + Label.TextMesh.Text.Length * TimePerLetter;
        despawnTimer = StartRoutine(DespawnTimer(MathF.Max(_duration / 2, readingTime), _duration / 2));
    }

    /// <summary>Shows a text that needs no translation.</summary>
    public void SetText(string _text) => Label.SetTextDirectly(_text);

    public void SetText(int _textLocID) => Label.Set(_textLocID);

    /// <summary>Sets the height relative to the area for messages.</summary>
    public void SetHeight(float height) => this.Area.AnchoredPosition = new(0, height);

    /// <summary>
    /// Colours the cloth behind the letters, which stay white. A green message gets a tick, a red one a cross.
    /// </summary>
    public void SetColor(Color _color)
    {
        var isPlain = _color with { A = 1 } == Color.White;
        Get<Painting>()!.Artwork = isPlain ? new ClothStrip(Palette.Violet)
            : _color.G > _color.R ? new ClothStrip(Palette.Green, true)
            : new ClothStrip(Palette.Red, false);
        Label.Area.Fill(isPlain ? Margin : ClothStrip.MarkWidth, 20, Margin, 20);
        (Label.TextColour, Get<Painting>()!.Color) = (Color.White.WithAlpha(_color.A), Color.White.WithAlpha(_color.A));
    }

    /// <summary>Fits the size of the cloth to the text.</summary>
    internal void FitToText() => this.Area.SizeDelta = Label.TextMesh.PreferredSize(WidestText) - Label.Area.SizeDelta;

    internal void Close()
    {
        OnAlertClosed?.Invoke(this);
        Object.Destroy();
    }

    protected override void OnEnable()
    {
        Object.LocalScale = new(0.7f);
        Object.ScaleTo(1, 0.25f).With(Ease.OutBack);
    }

    // The language may change while the message is visible.
    protected override void LateUpdate() => FitToText();

    IEnumerator DespawnTimer(float visibleTime, float fadeTime)
    {
        yield return Wait.Seconds(visibleTime);
        yield return Get<CanvasGroup>()!.FadeTo(0, fadeTime);
        Close();
    }
}
