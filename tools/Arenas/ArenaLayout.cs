using System.Globalization;

namespace Korvu.Arenas;

/// <summary>The camera, the size of the picture and the outline of the table, which all arenas share.</summary>
static class ArenaLayout
{
    /// <summary>
    /// The edges of the picture, in pixels of a 1920 x 1080 screen. The picture is larger than the screen, because
    /// screens can have other proportions and the camera can shake.
    /// </summary>
    public const int Left = -320, Top = -260, Right = 2240, Bottom = 1340;

    public static readonly SKRect PictureArea = new(Left, Top, Right, Bottom);

    const float PitchDegrees = 27, PitchRadians = PitchDegrees * MathF.PI / 180, CameraDistance = 18.9f;
    const float FocalLengthInPixels = 1883.2f;

    public static readonly Vector3 CameraPosition = new(0, CameraDistance * MathF.Sin(PitchRadians),
        -3 - CameraDistance * MathF.Cos(PitchRadians));

    public static readonly Vector3 CameraAngles = new(PitchDegrees, 0, 0);

    public static float VerticalFieldOfViewDegrees =>
        2 * MathF.Atan((Bottom - Top) / 2f / FocalLengthInPixels) * 180 / MathF.PI;

    /// <summary>Reads "#RRGGBB", or "#RRGGBB/40" for an opacity of 40 percent.</summary>
    public static SKColor ParseColor(string text)
    {
        var parts = text.Split('/');
        var color = SKColor.Parse(parts[0]);
        return parts.Length == 1 ? color : color.WithOpacity(int.Parse(parts[1], CultureInfo.InvariantCulture) / 100f);
    }

    public static SKColor[] ParseColors(IEnumerable<string> colors) => [.. colors.Select(ParseColor)];

    public static SKPoint WorldToScreen(Vector3 point) => WorldToScreen(point, out _);

    public static SKPoint WorldToScreen(Vector3 point, out float pixelsPerUnit)
    {
        var (offset, (sin, cos)) = (point - CameraPosition, MathF.SinCos(PitchRadians));
        pixelsPerUnit = FocalLengthInPixels / (offset.Z * cos - offset.Y * sin);
        return new(960 + offset.X * pixelsPerUnit, 540 - (offset.Y * cos + offset.Z * sin) * pixelsPerUnit);
    }

    public const float TableHalfWidth = 7.9f, TableHalfDepth = 5.1f;

    /// <summary>The top of the table is at 0.</summary>
    public const float GroundY = -1.6f;

    /// <param name="exponent">1 for an oval. Smaller exponents make the shape more rectangular.</param>
    public static Vector2 GetSuperellipsePoint(float fractionOfCircle, float margin = 0, float exponent = 0.6f)
    {
        var (sin, cos) = MathF.SinCos(fractionOfCircle * MathF.Tau);
        return new(
            MathF.CopySign(MathF.Pow(MathF.Abs(cos), exponent), cos) * (TableHalfWidth + margin),
            MathF.CopySign(MathF.Pow(MathF.Abs(sin), exponent), sin) * (TableHalfDepth + margin));
    }

    /// <param name="edgePosition">0.25 is a quarter of the way around the table, and 1.25 is the same place.</param>
    public static Vector3 TableEdge(float edgePosition, float outwards = 0, float y = 0)
    {
        var index = ((int)MathF.Round(edgePosition * OutlinePointCount) % OutlinePointCount + OutlinePointCount)
            % OutlinePointCount;
        var (point, normal) = OutlinePoints[index];
        return new(point.X + normal.X * outwards, y, point.Y + normal.Y * outwards);
    }

    public static SKPath Polygon(IEnumerable<SKPoint> points) =>
        Skia.Path(builder => builder.AddPoly([.. points], close: true));

    const int OutlinePointCount = 1440;

    static readonly (Vector2 Point, Vector2 Normal)[] OutlinePoints = CreateOutlinePoints();

    static (Vector2, Vector2)[] CreateOutlinePoints()
    {
        const int fineStepCount = 20000;
        var finePoints = Enumerable.Range(0, fineStepCount + 1)
            .Select(i => GetSuperellipsePoint(i / (float)fineStepCount)).ToArray();
        var arcLengths = new float[fineStepCount + 1];
        for (var i = 1; i < finePoints.Length; i++)
            arcLengths[i] = arcLengths[i - 1] + Vector2.Distance(finePoints[i], finePoints[i - 1]);
        var evenlySpacedPoints = new Vector2[OutlinePointCount];
        for (int i = 0, fineIndex = 0; i < OutlinePointCount; i++)
        {
            while (arcLengths[fineIndex] < arcLengths[^1] * i / OutlinePointCount)
                fineIndex++;
            evenlySpacedPoints[i] = finePoints[fineIndex];
        }
        return
        [
            .. Enumerable
                .Range(0, OutlinePointCount)
                .Select(i =>
                {
                    // Direct neighbours can be the same point, and then there would be no direction between them.
                    var tangent = evenlySpacedPoints[(i + 8) % OutlinePointCount]
                        - evenlySpacedPoints[(i + OutlinePointCount - 8) % OutlinePointCount];
                    return (evenlySpacedPoints[i], Vector2.Normalize(new Vector2(tangent.Y, -tangent.X)));
                }),
        ];
    }
}
