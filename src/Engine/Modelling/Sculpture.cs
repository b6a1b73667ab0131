namespace Korvu.Engine.Modelling;

/// <summary>
/// A smooth body of coloured lumps, joined one after another. Lumps follow their bones, unless the sculpture
/// has a <see cref="Modelled{T}.Skin"/> of its own.
/// </summary>
public sealed class Sculpture(string name, float cell = 0.032f) : Modelled<Sculpture>(name)
{
    readonly List<(string Bone, Field Body, float Blend)> lumps = [];
    Color? firstColor;

    /// <summary>How far the bones of neighbouring lumps share the points between them.</summary>
    public float Softness { get; set; } = 0.12f;

    /// <summary>All lumps so far, as one body.</summary>
    public Field Body => Join([.. lumps.Select(lump => (lump.Body, lump.Blend))]);

    /// <summary>Joins a lump to the body; it has its colour where it is nearer than all before it.</summary>
    public Sculpture Add(string bone, Color color, Field lump, float blend = 0)
    {
        // The colour reaches a little beyond the seam, where the surface is bent and an edge would be ragged.
        const float seam = 0.008f;
        if (lumps.Count == 0)
        {
            Paint(color, _ => -1);
        }
        else if (Coats != 1 || color != firstColor)
        {
            var before = Body;
            // The surface is where the body ends, so what is far from the lump needs no closer look.
            Paint(color, p =>
            {
                var distance = lump(p);
                return distance > 0.1f ? distance : distance - before(p) - seam;
            });
        }
        firstColor ??= color;
        lumps.Add((bone, lump, blend));
        return this;
    }

    private protected override Facets Shape()
    {
        Skin ??= new Skin(Softness, [.. lumps.Select(lump => (lump.Bone, lump.Body))]);
        ShadedBy ??= Body;
        return SurfaceNets.Build(Body, Near, cell);
    }

    /// <summary>The same body within a ball, without the lumps that are too far away to matter there.</summary>
    Field Near(Vector3 middle, float reach)
    {
        var distances = lumps.Select(lump => lump.Body(middle)).ToList();
        var farthest = distances.Min() + reach * 2.6f + lumps.Max(lump => lump.Blend);
        return Join([.. lumps.Where((_, index) => distances[index] <= farthest)
            .Select(lump => (lump.Body, lump.Blend))]);
    }

    static Field Join((Field Body, float Blend)[] lumps) => p =>
    {
        var distance = float.MaxValue;
        foreach (var (body, blend) in lumps)
            distance = blend == 0 ? MathF.Min(distance, body(p)) : Solids.Blend(distance, body(p), blend);
        return distance;
    };
}
