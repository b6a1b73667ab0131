/*
 * Lays a grid of points in front of the body, moves them along Z onto its surface and joins them
 * into quads. BuildFacets then shifts the points by offset along the surface normal, which keeps
 * the drawing just above the body. ProjectOntoBody finds the surface by stepping as far as the
 * distance function allows.
 */
namespace Korvu.Engine.Modelling;

/// <summary>A flat drawing that is projected onto a body from the front, for example eyes or an emblem.</summary>
public sealed class Drawing(string name, DistanceFunction body, Vector3 center, Vector2 size,
    float offset = 0.01f, float meshCellSize = 0.02f)
    : ModelPart<Drawing>(name)
{
    const float ProjectionDistance = 1.5f;

    private protected override Facets BuildFacets()
    {
        var facets = new Facets();
        // A width of 0.05 with cells of 0.02 gives lastColumn 3, so four points per row. Adding 1
        // also keeps the divisors below from being zero.
        var (lastColumn, lastRow) = ((int)(size.X / meshCellSize) + 1, (int)(size.Y / meshCellSize) + 1);
        for (var row = 0; row <= lastRow; row++)
            for (var column = 0; column <= lastColumn; column++)
            {
                var pointInFront = center + new Vector3(size.X * (column / (float)lastColumn - 0.5f),
                    size.Y * (row / (float)lastRow - 0.5f), ProjectionDistance);
                var point = ProjectOntoBody(pointInFront);
                var normal = Facets.NormalAt(body, point, 0.02f);
                facets.Points.Add(point + normal * offset);
                facets.Normals.Add(normal);
                if (row == 0 || column == 0)
                    continue;
                var pointIndex = facets.Points.Count - 1;
                // Rows hold lastColumn + 1 points, so that many indices back lies the point one
                // row lower.
                facets.AddQuad(pointIndex, pointIndex - 1, pointIndex - lastColumn - 2, pointIndex - lastColumn - 1);
            }
        return facets;
    }

    Vector3 ProjectOntoBody(Vector3 point)
    {
        for (var step = 0; step < 40 && point.Z > center.Z - ProjectionDistance; step++)
        {
            var distance = body(point);
            if (distance < 1e-3f)
                return point;
            // Stepping a little less than the distance helps not to jump through the surface where
            // the function overestimates.
            point.Z -= distance * 0.9f;
        }
        // Points that miss the body, for example beside its outline, end up in the plane of the
        // center.
        return point with { Z = center.Z };
    }
}
