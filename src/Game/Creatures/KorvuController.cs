/*
 * Gives access to the parts of a Korvu's model. KorvuModel.Build fills the fields and lists, and
 * the lookups return null for a bone or group that is not listed.
 */
using System.Runtime.InteropServices;
using Korvu.Game.Creatures.Assembly;

namespace Korvu.Game.Creatures;

/// <summary>The root of a Korvu's model.</summary>
public sealed class KorvuController : Component
{
    public KorvuAnimationController korvuAnimationController = null!;
    public KorvuBuilderController KorvuBuilderManager = null!;
    public KorvuAreas korvuArea = KorvuAreas.Armory;
    public List<KorvuBoneData> allKorvuBoneData = [];
    public List<KorvuRendersData> allKorvuRendersData = [];

    public SceneObject? GetKorvuBoneData(KorvuBones bone) =>
        allKorvuBoneData.Find(data => data.type == bone)?.transform;

    public void ScaleToHeight(float height, float maxScale)
    {
        // Measures unscaled mesh vertices, including those of inactive parts. Tops below 1 count
        // as 1, which avoids division by zero. A top of 2.3 and a height of 4.6 give scale 2,
        // unless maxScale is lower.
        var topY = 0f;
        foreach (var part in Object.GetAllInChildren<SkinnedMeshRenderer>(includeInactive: true))
            foreach (ref readonly var vertex in CollectionsMarshal.AsSpan(part.Mesh?.Vertices))
                topY = MathF.Max(topY, vertex.Position.Y);
        Object.LocalScale = new(MathF.Min(maxScale, height / MathF.Max(1, topY)));
    }

    public List<MeshRenderer>? GetKorvuRenderData(KorvuRenders group) =>
        allKorvuRendersData.Find(data => data.type == group)?.renderer;
}
