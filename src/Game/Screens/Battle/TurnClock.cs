using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

/// <summary>
/// A ring that burns down with the turn, and the time that is left below it. Around the gong <see cref="PNL_GameplayUI"/> hangs a second
/// ring that nudges when the turn is nearly over. Where the first cards are chosen, the same clock runs without the time.
/// </summary>
sealed class TurnClock : Component
{
    const int Short = 10;

    static readonly Color Hurry = Color.Parse("#FF5A4A");

    public static Sprite RingPicture { get; } = new(256, 256, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 15 };
        canvas.DrawCircle(128, 128, 117, paint);
    });

    public Image ring = null!;

    /// <summary>Where the rest is also written; any may be missing.</summary>
    public UILocLabelTextMesh? time;

    float seconds, left;
    int shown = -1;
    Color color;

    public float Left => left;

    /// <summary>Begins anew. A turn without an end shows a full ring and no time.</summary>
    public void Run(float duration, Color turnColor)
    {
        (seconds, left, shown, color) = (duration, duration, -1, turnColor);
        (ring.FillAmount, ring.Color) = (1, turnColor);
        time?.Sign.Object.SetActive(duration > 0);
    }

    public void Stop() => (seconds, left, ring.FillAmount) = (0, 0, 0);

    protected override void Update()
    {
        if (seconds <= 0)
            return;
        left = MathF.Max(0, left - Time.Delta);
        ring.FillAmount = left / seconds;
        var whole = (int)MathF.Ceiling(left);
        if (whole == shown)
            return;
        shown = whole;
        ring.Color = whole <= Short ? Hurry : color;
        time?.SetTextDirectly($"{whole / 60}:{whole % 60:00}");
        if (whole is < Short and > 0)
            time?.Object.Leap();
    }
}
