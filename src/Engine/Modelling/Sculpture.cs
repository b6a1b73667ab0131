using Korvu.Engine.Rendering;

namespace Korvu.Engine.Modelling;

/// <summary>
/// A smooth body of coloured lumps, joined and carved one after another. Lumps with a bone follow it, unless the sculpture
/// has a <see cref="Modelled{T}.Skin"/> of its own.
/// </summary>
public sealed class Sculpture(string name, float cell = 0.045f) : Modelled<Sculpture>(name)
{
    readonly List<(string Bone, Field Lump)> lumps = [];
    Color? firstColor;

    /// <summary>How far the bones of neighbouring lumps share the points between them.</summary>
    public float Softness { get; set; } = 0.12f;

    /// <summary>All lumps so far, as one body.</summary>
    public Field Body { get; private set; } = _ => float.MaxValue;

    /// <summary>Joins a lump to the body; it has its colour where it is nearer than all before it.</summary>
    public Sculpture Add(string bone, Color color, Field lump, float blend = 0)
    {
        // The colour reaches a little beyond the seam, where the surface is bent and an edge would be ragged.
        const float seam = 0.008f;
        var before = Body;
        if (lumps.Count == 0)
            Paint(color, _ => -1);
        else if (Coats != 1 || color != firstColor)
            Paint(color, p => lump(p) - before(p) - seam);
        firstColor ??= color;
        lumps.Add((bone, lump));
        Body = lumps.Count == 1 ? lump : before.Or(lump, blend);
        return this;
    }

    /// <summary>Takes a body away from what has been added so far.</summary>
    public Sculpture Carve(Field hollow)
    {
        Body = Body.Without(hollow);
        return this;
    }

    private protected override Facets Shape()
    {
        Skin ??= new Skin(Softness, [.. lumps]);
        ShadedBy ??= Body;
        return SurfaceNets.Build(Body, cell);
    }
}
