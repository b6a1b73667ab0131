using Korvu.Engine.Modelling;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>Creates drawings on the head of a Korvu, such as eyes and mouths.</summary>
static class HeadDrawing
{
    internal static Drawing Create(string bone, Vector2 center, Vector2 size, float distanceFromHead = 0.01f,
        float meshCellSize = 0.017f) =>
        new(name: bone, Anatomy.Head, new Vector3(center, 0.4f), size, distanceFromHead, meshCellSize)
        {
            BoneWeights = BoneWeights.ForSingleBone(bone), MaxTriangleSideAtColorBorders = 0.009f,
        };
}
