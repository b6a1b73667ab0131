/*
 * Builds an animated figure whose mesh, bone objects and idle clip all rest on one table of bones.
 * Make is the way in: it creates the bone objects, has the private constructor build a mesh in the
 * rest pose, binds the two and adds an Animator. The constructor works out each bone's rest matrix
 * first, since its Add places parts relative to them. Bone names link the parts and the clip to
 * the table, so a renamed bone must change in all three.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Korvu.Engine.Animation;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests.Table;

/// <summary>A simple fighter on a skeleton, with the cost of a real one.</summary>
sealed class Pup
{
    /// <summary>
    /// Positions are relative to the parent, and a parent must come before its children, because
    /// both the constructor and Make look it up while walking the table. The head ends up at 0.55 +
    /// 0.5 + 0.55 = 1.6.
    /// </summary>
    static readonly (string Name, string? Parent, Vector3 At)[] Skeleton =
    [
        ("Hips", null, new(0, 0.55f, 0)), ("Chest", "Hips", new(0, 0.5f, 0)), ("Head", "Chest", new(0, 0.55f, 0)),
        ("EarLeft", "Head", new(-0.62f, 0.95f, 0)), ("EarRight", "Head", new(0.62f, 0.95f, 0)),
        ("ArmLeft", "Chest", new(-0.55f, 0.2f, 0.1f)), ("ArmRight", "Chest", new(0.55f, 0.2f, 0.1f)), ("Tail", "Hips", new(0, 0.1f, -0.6f)),
    ];

    /// <summary>
    /// One controller serves every figure that Make creates.
    /// </summary>
    static readonly AnimatorController Moves = Idle();

    readonly Mesh mesh;
    readonly List<Matrix4x4> rest = [];

    Pup(Color fur, Color belly, Color coat, Color belt, bool pointed)
    {
        // Multiplying by the parent's finished matrix turns the relative position into one in the
        // space of the whole figure.
        foreach (var (_, parent, at) in Skeleton)
            rest.Add(Matrix4x4.CreateTranslation(at) * (parent is null ? Matrix4x4.Identity : rest[Index(parent)]));
        // Names and bind poses keep the table's order, so Index also gives the bone number for a
        // vertex. A bind pose is the inverse of the rest matrix, which takes a vertex into its
        // bone's space; these matrices only move, so they can be inverted.
        mesh = new Mesh("Pup") { Bones = [.. Skeleton.Select(bone => bone.Name)], BindPoses = [.. rest.Select(pose => Matrix4x4.Invert(pose, out var inverse) ? inverse : default)] };
        var (ball, dark) = (Shapes.Ball(16), Color.Ink);
        var body = Shapes.Lathe("Body", 20, [new(0, 0.62f), new(0.3f, 0.58f), new(0.5f, 0.4f), new(0.62f, 0), new(0.66f, -0.3f), new(0.56f, -0.52f), new(0, -0.6f)]);
        Add("Hips", body, new(0, 0.3f, 0), new(1.15f, 1.1f, 1), coat);
        Add("Hips", Shapes.Lathe("Belt", 20, [new(0.64f, 0.1f), new(0.72f, 0.07f), new(0.72f, -0.07f), new(0.64f, -0.1f)]), new(0, 0.1f, 0), new(1.13f, 1.2f, 1), belt);
        Add("Hips", ball, new(0, 0.08f, 0.7f), new(0.28f, 0.24f, 0.2f), belt);
        // Multiplying x and the turns around y and z by the side mirrors a part. Turns around x
        // stay the same on both sides.
        foreach (var side in new[] { -1, 1 })
        {
            var (arm, ear) = (side < 0 ? "ArmLeft" : "ArmRight", side < 0 ? "EarLeft" : "EarRight");
            Add("Hips", ball, new(side * 0.1f, -0.12f, 0.74f), new(0.14f, 0.42f, 0.08f), belt, new(0, 0, side * 18));
            Add("Hips", ball, new(side * 0.36f, -0.4f, 0.12f), new(0.56f, 0.46f, 0.76f), fur);
            Add(arm, ball, new(side * 0.16f, -0.05f, 0.12f), new(0.44f, 0.72f, 0.44f), coat, new(-20, 0, side * 50));
            Add(arm, ball, new(side * 0.42f, 0.16f, 0.3f), new(0.5f, 0.5f, 0.5f), fur);
            // White, pupil and highlight sit ever further forward, at 0.72, 0.8 and 0.85, so that
            // none hides the next.
            Add("Head", ball, new(side * 0.34f, 0.72f, 0.72f), new(0.3f, 0.4f, 0.16f), Color.White, new(0, side * 22, 0));
            Add("Head", ball, new(side * 0.32f, 0.7f, 0.8f), new(0.19f, 0.27f, 0.1f), dark, new(0, side * 22, 0));
            Add("Head", ball, new(side * 0.27f, 0.78f, 0.85f), new(0.07f, 0.09f, 0.05f), Color.White);
            // Pointed ears stand above their bone and the others hang below it, so the two kinds
            // lean with opposite signs.
            if (pointed)
                Add(ear, Shapes.Lathe("Ear", 12, [new(0, 0.6f), new(0.1f, 0.5f), new(0.3f, 0), new(0.34f, -0.3f)]), new(0, 0.15f, 0), new(1, 1, 0.6f), fur, new(0, 0, -side * 18));
            else
                Add(ear, ball, new(side * 0.28f, -0.3f, 0), new(0.42f, 0.95f, 0.5f), fur, new(0, 0, side * 18));
        }
        Add("Head", ball, new(0, 0.55f, 0.05f), new(1.9f, 1.62f, 1.64f), fur);
        Add("Head", ball, new(0, 0.32f, 0.62f), new(0.95f, 0.66f, 0.72f), belly);
        Add("Head", ball, new(0, 0.5f, 1), new(0.32f, 0.22f, 0.2f), dark);
        Add("Tail", ball, new(0, 0.3f, -0.15f), new(0.34f, 0.9f, 0.34f), fur, new(-35, 0, 0));
    }

    public static Animator Make(Vector3 position, float turn, Color fur, Color belly, Color coat, Color belt, bool pointed, float size = 1)
    {
        var root = new SceneObject("Pup") { LocalPosition = position, LocalAngles = new(0, turn, 0), LocalScale = new(size) };
        var bones = new Dictionary<string, SceneObject>();
        // The bone objects get the same positions as the rest matrices, so the figure starts in
        // the pose its mesh was built in.
        foreach (var (name, parent, at) in Skeleton)
            bones[name] = new SceneObject(name, parent is null ? root : bones[parent]) { LocalPosition = at };
        root.Add<SkinnedMeshRenderer>(renderer =>
        {
            // Only the mesh is kept from this Pup, and each figure gets one of its own because the
            // colours are stored in the vertices.
            renderer.Mesh = new Pup(fur, belly, coat, belt, pointed).mesh;
            renderer.Material = new Material("Pup", Shader.Toon) { Shadow = Shadow.Cast, Outline = 0.045f };
            renderer.Material.Set("_Gloss", 0.6f);
            renderer.Extent = 2.5f * size;
            // After new, Skeleton means the type and not the table above. The bone objects already
            // hang under the root at this point.
            renderer.Bind(new Skeleton(root));
        });
        return root.Add<Animator>(animator => animator.Controller = Moves);
    }

    void Add(string bone, Mesh part, Vector3 position, Vector3 size, Color color, Vector3 angles = default)
    {
        var start = mesh.Vertices.Count;
        // Size, turn and position apply in the bone's space, and the rest matrix then carries the
        // part to its place on the figure. An unknown bone has index -1 and throws here.
        mesh.Append(part, Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(angles)) * Matrix4x4.CreateTranslation(position) * rest[Index(bone)], color);
        foreach (ref var vertex in CollectionsMarshal.AsSpan(mesh.Vertices)[start..])
            vertex.Bind(Index(bone), 1);
    }

    static int Index(string bone) => Array.FindIndex(Skeleton, known => known.Name == bone);

    static AnimatorController Idle()
    {
        var controller = new AnimatorController();
        // Each track ends on the value it starts with, so the loop of 2.4 seconds has no jump. The
        // ears peak at 0.9 and 1.5 seconds, either side of the body's 1.2, the arms swing in turn
        // and the tail wags twice. Stretching the hips affects the whole figure, as every other
        // bone descends from them.
        controller.AddLayer("Moves").AddState("Idle", new Clip("Idle", 2.4f, loops: true)
            .Stretch("Hips", (0, Vector3.One), (1.2f, new(1.03f, 0.96f, 1.03f)), (2.4f, Vector3.One))
            .Turn("Chest", (0, new(0, -4, 0)), (1.2f, new(3, 4, 0)), (2.4f, new(0, -4, 0)))
            .Turn("Head", (0, new(0, 0, -3)), (1.2f, new(4, 0, 3)), (2.4f, new(0, 0, -3)))
            .Turn("EarLeft", (0, Vector3.Zero), (0.9f, new(0, 0, 10)), (2.4f, Vector3.Zero))
            .Turn("EarRight", (0, Vector3.Zero), (1.5f, new(0, 0, -10)), (2.4f, Vector3.Zero))
            .Turn("ArmLeft", (0, Vector3.Zero), (1.2f, new(-12, 0, 0)), (2.4f, Vector3.Zero))
            .Turn("ArmRight", (0, new(-12, 0, 0)), (1.2f, Vector3.Zero), (2.4f, new(-12, 0, 0)))
            .Turn("Tail", (0, new(0, 0, -16)), (0.6f, new(0, 0, 16)), (1.2f, new(0, 0, -16)), (1.8f, new(0, 0, 16)), (2.4f, new(0, 0, -16))));
        return controller;
    }
}
