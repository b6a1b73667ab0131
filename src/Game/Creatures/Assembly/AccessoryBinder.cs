namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// Ties the surfaces of the body and of all that it wears to one skeleton, by the names of the bones.
/// </summary>
public sealed class AccessoryBinder : Component
{
    /// <summary>
    /// The size of the box in which every part stays, so that none vanishes when a pose reaches far out.
    /// </summary>
    public const float renderExtentsMultiplier = 3.5f;

    public SceneObject rootBone = null!;
    public bool expandBounds = true;
    Skeleton? allBones;

    /// <summary>Also those that are switched off, since many a creature is dressed before anybody sees it.</summary>
    IEnumerable<SkinnedMeshRenderer> Surfaces => Object.AllInChildren<SkinnedMeshRenderer>(includeInactive: true);

    public void SetRootBone()
    {
        allBones ??= new Skeleton(rootBone);
        foreach (var renderer in Surfaces)
        {
            if (renderer.Mesh is null)
                continue;
            if (expandBounds)
                renderer.Extent = renderExtentsMultiplier / 2;
            renderer.Bind(allBones);
        }
    }

    /// <summary>For surfaces that came with a skeleton of their own: it goes once they follow this one.</summary>
    public void RemapBonesWithCleanup()
    {
        foreach (var renderer in Surfaces)
            if (renderer.RootBone.OrNone() is { } old && old != rootBone)
                old.Destroy();
        SetRootBone();
    }
}
