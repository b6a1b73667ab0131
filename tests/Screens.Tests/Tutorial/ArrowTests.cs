/*
 * Checks that a world arrow, placed by SetArrowPositions, is drawn close to the requested ends and
 * in the requested direction.
 */
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Screens.Tests.Tutorial;

public sealed class ArrowTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(4, 0)]
    [InlineData(0, 4)]
    [InlineData(0.5f, 0)]
    [InlineData(0.3f, -0.4f)]
    [InlineData(0, 0)]
    public void An_arrow_points_from_its_start_to_its_end_even_over_a_short_distance(float offsetX, float offsetZ)
    {
        var offset = new Vector3(offsetX, 0, offsetZ);
        var requestedStart = new Vector3(1, 0, 2);
        var requestedEnd = requestedStart + offset;
        var arrow = WSArrowOverlay.Template.Instantiate<WSArrowOverlay>();
        arrow.SetArrowPositions(requestedStart, requestedEnd);
        var (start, end) = arrow.DrawnEnds;
        // The allowed shift grows with the distance: 1.001 for a length of 4, but 0.001 for a
        // length of zero.
        var maxShift = offset.Length() / 4 + 0.001f;
        Assert.InRange(Vector3.Distance(start, requestedStart), 0, maxShift);
        Assert.InRange(Vector3.Distance(end, requestedEnd), 0, maxShift);
        // At least half of the requested length must remain along the offset. For a length of 4
        // the product must reach 7.999.
        Assert.True(Vector3.Dot(end - start, offset) >= offset.LengthSquared() / 2 - 0.001f);
    }
}
