using Korvu.Game.Creatures.Assembly;

namespace Korvu.Game.Creatures;

/// <summary>The root of a creature's model: what animates it, what dresses it, where it is shown and which of its parts others may use.</summary>
public sealed class KorvuController : Component
{
    public KorvuAnimationController korvuAnimationController = null!;
    public KorvuBuilderController KorvuBuilderManager = null!;
    public KorvuAreas korvuArea = KorvuAreas.Armory;
    public List<KorvuBoneData> allKorvuBoneData = [];
    public List<KorvuRendersData> allKorvuRendersData = [];

    public SceneObject? GetKorvuBoneData(KorvuBones bone) => allKorvuBoneData.Find(data => data.type == bone)?.transform;

    public List<MeshRenderer>? GetKorvuRenderData(KorvuRenders group) => allKorvuRendersData.Find(data => data.type == group)?.renderer;
}
