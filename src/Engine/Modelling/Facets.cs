/*
 * Holds a mesh as points, normals and triangles that refer to both by index, and refines, paints
 * and trims it. Paint measures each point's distance from a region, divides long sides near the
 * region's border, snaps the border to close corners and finally cuts the triangles that it still
 * crosses. Neighbouring triangles share new points through dictionaries keyed by the side's two
 * indices, which keeps the surface free of cracks. Removing triangles leaves the points in place,
 * so indices stay valid.
 */
namespace Korvu.Engine.Modelling;

/// <summary>The triangles of a model while it is being created.</summary>
sealed class Facets
{
    internal List<Vector3> Points { get; } = [];

    /// <summary>
    /// Runs parallel to Points: whoever adds a point must add its normal too.
    /// </summary>
    internal List<Vector3> Normals { get; } = [];

    internal List<Triangle> Triangles { get; private set; } = [];

    /// <summary>The corners are indices of <see cref="Points"/>. Colour layer 0 means unpainted.</summary>
    internal readonly record struct Triangle(int A, int B, int C, int ColorLayer);

    /// <summary>
    /// Expects the corners in order around the quad. It is split along the shorter diagonal, which
    /// avoids needlessly thin triangles, and both halves keep the quad's winding.
    /// </summary>
    internal void AddQuad(int a, int b, int c, int d)
    {
        if (Vector3.DistanceSquared(Points[a], Points[c]) < Vector3.DistanceSquared(Points[b], Points[d]))
        {
            Triangles.Add(new Triangle(a, b, c, ColorLayer: 0));
            Triangles.Add(new Triangle(a, c, d, ColorLayer: 0));
        }
        else
        {
            Triangles.Add(new Triangle(a, b, d, ColorLayer: 0));
            Triangles.Add(new Triangle(b, c, d, ColorLayer: 0));
        }
    }

    internal void CorrectNormalsAtSharpEdges()
    {
        const float minCosineBetweenNormals = 0.8f;
        var normalSums = new Vector3[Points.Count];
        foreach (var (a, b, c, _) in Triangles)
        {
            // The cross product is as long as twice the triangle's area, so large triangles have
            // more influence on the sum.
            var triangleNormal = Vector3.Cross(Points[b] - Points[a], Points[c] - Points[a]);
            normalSums[a] += triangleNormal;
            normalSums[b] += triangleNormal;
            normalSums[c] += triangleNormal;
        }
        // Replaces normals that deviate by more than about 37 degrees, whose cosine is 0.8.
        // Multiplying by the length avoids a division, and a point without triangles has a zero
        // sum, which fails the strict comparison and keeps its normal.
        for (var i = 0; i < normalSums.Length; i++)
            if (Vector3.Dot(normalSums[i], Normals[i]) < minCosineBetweenNormals * normalSums[i].Length())
                Normals[i] = Vector3.Normalize(normalSums[i]);
    }

    /// <summary>
    /// Gives the part of the surface inside the region a new colour layer. Later calls paint over
    /// earlier ones, while triangles outside keep their layer.
    /// </summary>
    internal void Paint(DistanceFunction region, int colorLayer, float maxSideLength)
    {
        // The distance of each point from the border of the region, negative inside.
        var distances = new List<float>(Points.Count);
        foreach (var point in Points)
            distances.Add(region(point));
        const int maxPasses = 2;
        // Each pass can halve a side once, so two passes can quarter it. The loop ends early when
        // nothing was divided.
        for (var pass = 0; pass < maxPasses && TryDivideSidesAtBorder(region, distances, maxSideLength); pass++) { }
        SnapBorderToCorners(distances);

        var cutPoints = new Dictionary<(int, int), int>();
        var newTriangles = new List<Triangle>(Triangles.Count);
        foreach (var triangle in Triangles)
        {
            var (a, b, c, previousLayer) = triangle;
            var (insideCount, outsideCount) = (0, 0);
            // A corner exactly on the border has distance 0 and counts for neither side.
            foreach (var corner in (ReadOnlySpan<int>)[a, b, c])
                if (distances[corner] < 0)
                    insideCount++;
                else if (distances[corner] > 0)
                    outsideCount++;

            // The border does not cross this triangle, so it is painted whole or kept. One with
            // all corners on the border is kept.
            if (insideCount == 0 || outsideCount == 0)
            {
                newTriangles.Add(insideCount > 0 ? triangle with { ColorLayer = colorLayer } : triangle);
                continue;
            }
            // Ends after at most two turns, because a triangle with corners on both sides has one
            // that is alone on its side. Rotating, rather than swapping, preserves the winding.
            while (!IsFirstCornerAlone(distances[a], distances[b], distances[c]))
                (a, b, c) = (b, c, a);
            var (layerOfA, otherLayer) = distances[a] < 0 ? (colorLayer, previousLayer) : (previousLayer, colorLayer);
            // A corner on the border serves as the cut point itself. Without one, the triangle
            // becomes three: the tip at a, and two that fill the remaining quad. With one, the
            // matching check below drops the empty triangle and two remain.
            var ab = distances[b] == 0 ? b : Cut(a, b);
            var ac = distances[c] == 0 ? c : Cut(a, c);
            newTriangles.Add(new Triangle(a, ab, ac, layerOfA));
            if (ab != b)
                newTriangles.Add(new Triangle(ab, b, c, otherLayer));
            if (ac != c)
                newTriangles.Add(new Triangle(ab, c, ac, otherLayer));
        }
        Triangles = newTriangles;

        int Cut(int from, int to)
        {
            (from, to) = (Math.Min(from, to), Math.Max(from, to));
            // The ordered pair gives both triangles at this side the same key and thus the same
            // point.
            if (cutPoints.TryGetValue((from, to), out var existingIndex))
                return existingIndex;
            // The distances have opposite signs, so this lies between 0 and 1: -1 and 3 give 0.25.
            var fraction = distances[from] / (distances[from] - distances[to]);
            // Cut points need no entry in distances, since the loop walks the old triangles, whose
            // corners already have one.
            Points.Add(Vector3.Lerp(Points[from], Points[to], fraction));
            Normals.Add(Vector3.Normalize(Vector3.Lerp(Normals[from], Normals[to], fraction)));
            return cutPoints[(from, to)] = Points.Count - 1;
        }
    }

    /// <summary>
    /// Halves long sides near the border so that the cut can follow a curved region more closely.
    /// Returns whether any side was divided.
    /// </summary>
    bool TryDivideSidesAtBorder(DistanceFunction region, List<float> distances, float maxSideLength)
    {
        const float maxBorderDistance = 0.1f;
        var middlePoints = new Dictionary<(int, int), int>();
        var newTriangles = new List<Triangle>(Triangles.Count);
        foreach (var triangle in Triangles)
        {
            var (a, b, c, colorLayer) = triangle;
            // The indices of the new points, or -1 for a side that is not divided.
            var (ab, bc, ca) = (Halve(a, b), Halve(b, c), Halve(c, a));
            // Rotates the corners so that a single divided side is ab, and two divided sides are ab and bc.
            for (var turn = 0; turn < 2 && (ab < 0 || (ca >= 0 && bc < 0)); turn++)
                (a, b, c, ab, bc, ca) = (b, c, a, bc, ca, ab);
            if (ab < 0)
            {
                newTriangles.Add(triangle);
                continue;
            }
            // One divided side yields two triangles, two yield three, and three yield four with
            // one in the middle.
            newTriangles.Add(bc < 0 ? new Triangle(ab, b, c, colorLayer) : new Triangle(ab, b, bc, colorLayer));
            if (bc < 0)
            {
                newTriangles.Add(new Triangle(a, ab, c, colorLayer));
                continue;
            }
            newTriangles.Add(new Triangle(ab, bc, ca < 0 ? c : ca, colorLayer));
            newTriangles.Add(new Triangle(a, ab, ca < 0 ? c : ca, colorLayer));
            if (ca >= 0)
                newTriangles.Add(new Triangle(ca, bc, c, colorLayer));
        }
        Triangles = newTriangles;
        return middlePoints.Count > 0;

        int Halve(int from, int to)
        {
            var borderDistance = MathF.Min(MathF.Abs(distances[from]), MathF.Abs(distances[to]));
            if (borderDistance > maxBorderDistance)
                return -1;
            var length = Vector3.Distance(Points[from], Points[to]);
            // If the border crosses a side, its nearer end is at most half the length away from
            // it. The limit of 0.6 leaves some margin for inexact distances.
            if (length < maxSideLength || borderDistance > length * 0.6f)
                return -1;
            var side = (Math.Min(from, to), Math.Max(from, to));
            if (middlePoints.TryGetValue(side, out var existingIndex))
                return existingIndex;
            Points.Add((Points[from] + Points[to]) / 2);
            Normals.Add(Vector3.Normalize(Normals[from] + Normals[to]));
            // Keeps distances aligned with Points, as the next pass and the cutting look up new
            // points by index.
            distances.Add(region(Points[^1]));
            return middlePoints[side] = Points.Count - 1;
        }
    }

    internal void RemoveTriangles(int colorLayer) => Triangles.RemoveAll(triangle => triangle.ColorLayer == colorLayer);

    internal void RemoveDeepInside(DistanceFunction body)
    {
        const float deepInsideDistance = -0.1f;
        var hidden = new bool[Points.Count];
        // Calls body from several threads at once, so it must not change shared state. Each
        // iteration writes only its own element.
        Parallel.For(0, hidden.Length, i => hidden[i] = body(Points[i]) < deepInsideDistance);
        // A triangle with even one corner that is not hidden stays, so no gap opens where bodies
        // meet.
        Triangles.RemoveAll(triangle => hidden[triangle.A] && hidden[triangle.B] && hidden[triangle.C]);
    }

    internal static Vector3 NormalAt(DistanceFunction body, Vector3 point, float sampleDistance)
    {
        var gradient = Vector3.Zero;
        // Four samples at the corners of a tetrahedron suffice for the gradient. The offsets add
        // up to zero, so the distance at the point itself cancels out.
        foreach (var offset in (ReadOnlySpan<Vector3>)[new(1, -1, -1), new(-1, -1, 1), new(-1, 1, -1), new(1, 1, 1)])
            gradient += offset * body(point + offset * sampleDistance);
        // Normalizing a zero gradient would give NaN, so up is used instead.
        return gradient == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(gradient);
    }

    /// <summary>Whether corner A is the only corner on one side of the border.</summary>
    static bool IsFirstCornerAlone(float distanceA, float distanceB, float distanceC) =>
        distanceA != 0 && (distanceB == 0 || distanceA < 0 != distanceB < 0)
            && (distanceC == 0 || distanceA < 0 != distanceC < 0);

    /// <summary>Moves the border to corners that it almost touches, to avoid very thin triangles.</summary>
    void SnapBorderToCorners(List<float> distances)
    {
        const float maxSnapFraction = 0.07f;
        foreach (var (a, b, c, _) in Triangles)
        {
            SnapSide(a, b);
            SnapSide(b, c);
            SnapSide(c, a);
        }

        // Distances of -0.05 and 0.95 put the border at fraction 0.05, below the limit, so the
        // first corner moves onto the border. The change applies to every triangle that uses this
        // corner, so neighbours still agree.
        void SnapSide(int a, int b)
        {
            // Skips sides that the border does not cross, including those with a corner already
            // snapped to it.
            if (distances[a] * distances[b] >= 0)
                return;
            var fraction = distances[a] / (distances[a] - distances[b]);
            if (fraction < maxSnapFraction)
                distances[a] = 0;
            else if (fraction > 1 - maxSnapFraction)
                distances[b] = 0;
        }
    }
}
