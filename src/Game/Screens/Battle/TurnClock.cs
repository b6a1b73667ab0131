/*
 * Counts down a turn's time and shows it as a shrinking ring with an optional label. Run starts a
 * countdown and fills the ring, Update lowers the time each frame, and Stop empties the ring. A
 * turn length of 0 marks the clock as idle, so Update then changes nothing.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

/// <summary>A ring whose filled part gets shorter while the time runs out.</summary>
sealed class TurnClock : Component
{
    const int WarningSeconds = 10;

    static readonly Color WarningColor = Color.Parse("#FF5A4A");

    public static Sprite RingPicture { get; } = new(256, 256, canvas =>
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 15,
        };
        canvas.DrawCircle(128, 128, 117, paint);
    });

    public Image ring = null!;

    public UILocLabelTextMesh? time;

    float turnSeconds, remainingSeconds;
    /// <summary>
    /// The last number written to the label. It is -1 before the first update of a turn, which no
    /// countdown value equals, so the first number is written.
    /// </summary>
    int shownSeconds = -1;
    Color color;

    public float RemainingSeconds => remainingSeconds;

    /// <summary>With a duration of 0, the time is unlimited and the ring stays full.</summary>
    public void Run(float duration, Color turnColor)
    {
        (turnSeconds, remainingSeconds, shownSeconds, color) = (duration, duration, -1, turnColor);
        (ring.FillAmount, ring.Color) = (1, turnColor);
        time?.ParentArea.Object.SetActive(duration > 0);
    }

    public void Stop() => (turnSeconds, remainingSeconds, ring.FillAmount) = (0, 0, 0);

    protected override void Update()
    {
        if (turnSeconds <= 0)
            return;
        remainingSeconds = MathF.Max(0, remainingSeconds - Time.Delta);
        ring.FillAmount = remainingSeconds / turnSeconds;
        // Rounding up keeps 0:01 visible until the time is really over: 0.2 seconds left still
        // count as 1.
        var wholeSeconds = (int)MathF.Ceiling(remainingSeconds);
        if (wholeSeconds == shownSeconds)
            return;
        shownSeconds = wholeSeconds;
        ring.Color = wholeSeconds <= WarningSeconds ? WarningColor : color;
        // 75 seconds become 1:15, and 5 seconds become 0:05.
        time?.SetTextDirectly($"{wholeSeconds / 60}:{wholeSeconds % 60:00}");
        if (wholeSeconds is < WarningSeconds and > 0)
            time?.Object.Bounce();
    }
}
