using Korvu.Engine.Tweens;

namespace Korvu.Engine.Animation;

/// <summary>A smooth curve through points. It is constant before the first and after the last point.</summary>
public sealed class Curve
{
    readonly float[] times, values, slopes;

    /// <param name="isPlayedInLoop">
    /// If true, the end of the curve leads smoothly into the start of the curve.
    /// </param>
    public Curve(ReadOnlySpan<(float Time, float Value)> points, bool isPlayedInLoop = false,
        float startSlope = 0, float endSlope = 0)
    {
        if (points.IsEmpty)
            throw new ArgumentException("A curve needs a point.", nameof(points));
        times = new float[points.Length];
        values = new float[points.Length];
        slopes = new float[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            (times[i], values[i]) = points[i];
            if (i > 0 && times[i] <= times[i - 1])
                throw new ArgumentException(
                    $"The points of a curve must run forward in time; {times[i]} follows {times[i - 1]}.",
                    nameof(points));
        }
        (slopes[0], slopes[^1]) = (startSlope, endSlope);
        for (var i = 1; i < points.Length - 1; i++)
            slopes[i] = GetSlopeBetweenSegments(i - 1, i, i, i + 1);
        if (isPlayedInLoop && points.Length > 2)
            slopes[0] = slopes[^1] = GetSlopeBetweenSegments(points.Length - 2, points.Length - 1, 0, 1);
    }

    public static Curve Linear { get; } = new([(0, 0), (1, 1)], startSlope: 1, endSlope: 1);

    public float this[float time]
    {
        get
        {
            var next = 0;
            while (next < times.Length && times[next] <= time)
                next++;
            if (next == 0)
                return values[0];
            if (next == times.Length)
                return values[^1];
            var span = times[next] - times[next - 1];
            var t = (time - times[next - 1]) / span;
            var (t2, t3) = (t * t, t * t * t);
            return (2 * t3 - 3 * t2 + 1) * values[next - 1] + (t3 - 2 * t2 + t) * span * slopes[next - 1]
                + (3 * t2 - 2 * t3) * values[next] + (t3 - t2) * span * slopes[next];
        }
    }

    public static implicit operator EaseDelegate(Curve curve) => time => curve[time];

    float GetSlopeBetweenSegments(int firstStart, int firstEnd, int secondStart, int secondEnd)
    {
        var firstSlope = (values[firstEnd] - values[firstStart]) / (times[firstEnd] - times[firstStart]);
        var secondSlope = (values[secondEnd] - values[secondStart]) / (times[secondEnd] - times[secondStart]);
        // The slope is 0 at peaks and valleys, elsewhere the harmonic mean. So the curve never overshoots its points.
        return firstSlope * secondSlope <= 0 ? 0 : 2 * firstSlope * secondSlope / (firstSlope + secondSlope);
    }
}
