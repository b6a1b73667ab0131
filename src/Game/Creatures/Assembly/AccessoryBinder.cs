namespace Korvu.Game.Creatures.Assembly;

/// <summary>Ties the surfaces of the body and of all that it wears to one skeleton, by the names of the bones.</summary>
public sealed class AccessoryBinder : Component
{
    /// <summary>The size of the box in which every part stays, so that none vanishes when a pose reaches far out.</summary>
    public const float renderExtentsMultiplier = 3.5f;

    public SceneObject rootBone = null!;
    public bool expandBounds = true;
    Skeleton? allBones;

    public void SetRootBone()
    {
        allBones ??= new Skeleton(rootBone);
        foreach (var renderer in Object.AllInChildren<SkinnedMeshRenderer>())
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
        foreach (var renderer in Object.AllInChildren<SkinnedMeshRenderer>())
            if (renderer.RootBone.OrNone() is { } old && old != rootBone)
                old.Destroy();
        SetRootBone();
    }
}
