namespace Korvu.Game.Creatures.Assembly;

public sealed class AccessoryBinder : Component
{
    /// <summary>The edge length of each mesh's bounding box, not a factor.</summary>
    public const float renderExtentsMultiplier = 3.5f;

    public SceneObject rootBone = null!;
    public bool expandBounds = true;
    Skeleton? allBones;

    // A Korvu is often dressed while its objects are inactive.
    IEnumerable<SkinnedMeshRenderer> SkinnedMeshes =>
        Object.GetAllInChildren<SkinnedMeshRenderer>(includeInactive: true);

    /// <summary>Connects all meshes to the Korvu's skeleton.</summary>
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

    /// <summary>Connects all meshes to the Korvu's skeleton, and removes the meshes' own skeletons.</summary>
    public void RemapBonesWithCleanup()
    {
        foreach (var renderer in SkinnedMeshes)
            if (renderer.RootBone.NullIfDestroyed() is { } ownRootBone && ownRootBone != rootBone)
                ownRootBone.Destroy();
        SetRootBone();
    }
}
