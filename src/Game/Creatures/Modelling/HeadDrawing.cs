using Korvu.Engine.Modelling;

namespace Korvu.Game.Creatures.Modelling;

/// <summary>Tools for drawings on the head.</summary>
static class HeadDrawing
{
    internal static Drawing Draw(string bone, Vector2 middle, Vector2 size, float lift = 0.01f, float cell = 0.017f) =>
        new(bone, Anatomy.Head, new Vector3(middle, 0.4f), size, lift, cell)
        {
            Skin = Skin.ForBone(bone), Detail = 0.009f,
        };
}
