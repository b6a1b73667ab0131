namespace Korvu.Game.Creatures.Assembly;

/// <summary>Connects the meshes of the body and its clothes to the same skeleton, by the names of the bones.</summary>
public sealed class AccessoryBinder : Component
{
    /// <summary>
    /// The size of each mesh's bounding box. The box contains the creature in every pose, because the renderer skips
    /// meshes whose box is out of sight.
    /// </summary>
    public const float renderExtentsMultiplier = 3.5f;

    public SceneObject rootBone = null!;
    public bool expandBounds = true;
    Skeleton? allBones;

    /// <summary>Includes inactive objects, because creatures are often dressed before they are shown.</summary>
    IEnumerable<SkinnedMeshRenderer> SkinnedMeshes =>
        Object.GetAllInChildren<SkinnedMeshRenderer>(includeInactive: true);

    /// <summary>Connects all meshes to the creature's skeleton.</summary>
    public void SetRootBone()
    {
        allBones ??= new Skeleton(rootBone);
        foreach (var renderer in SkinnedMeshes)
        {
            if (renderer.Mesh is null)
                continue;
            if (expandBounds)
                renderer.BoundsExtent = renderExtentsMultiplier / 2;
            renderer.Bind(allBones);
        }
    }

    /// <summary>Connects all meshes to the creature's skeleton, and removes the skeletons they came with.</summary>
    public void RemapBonesWithCleanup()
    {
        foreach (var renderer in SkinnedMeshes)
            if (renderer.RootBone.NullIfDestroyed() is { } ownSkeleton && ownSkeleton != rootBone)
                ownSkeleton.Destroy();
        SetRootBone();
    }
}
