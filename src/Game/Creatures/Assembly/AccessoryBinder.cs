namespace Korvu.Game.Creatures.Assembly;

/// <summary>Connects the meshes of the body and its clothes to the same skeleton, by the names of the bones.</summary>
public sealed class AccessoryBinder : Component
{
    /// <summary>
    /// The size of each mesh's bounding box. It is large enough for all poses, so that no part is culled too early.
    /// </summary>
    public const float renderExtentsMultiplier = 3.5f;

    public SceneObject rootBone = null!;
    public bool expandBounds = true;
    Skeleton? allBones;

    /// <summary>Includes inactive objects, because creatures are often dressed before they are shown.</summary>
    IEnumerable<SkinnedMeshRenderer> SkinnedMeshes => Object.AllInChildren<SkinnedMeshRenderer>(includeInactive: true);

    public void SetRootBone()
    {
        allBones ??= new Skeleton(rootBone);
        foreach (var renderer in SkinnedMeshes)
        {
            if (renderer.Mesh is null)
                continue;
            if (expandBounds)
                renderer.BoundsRadius = renderExtentsMultiplier / 2;
            renderer.Bind(allBones);
        }
    }

    /// <summary>Connects meshes that have their own skeletons to this skeleton, and removes theirs.</summary>
    public void RemapBonesWithCleanup()
    {
        foreach (var renderer in SkinnedMeshes)
            if (renderer.RootBone.OrNull() is { } ownSkeleton && ownSkeleton != rootBone)
                ownSkeleton.Destroy();
        SetRootBone();
    }
}
