/*
 * Makes the meshes of props on request, one function for each name. Nothing is sculpted when the
 * table is built: a caller looks a name up in All and runs the function, as PropPictures.Get does
 * for names that start with "*". The models written out here start with Sculpt, chain coloured
 * solids and painted areas onto it, and finish with Build on the shared rig. Those functions keep
 * no result, so each call does the whole work again, and a caller who needs a model often should
 * keep what it got.
 */
using Korvu.Engine.Modelling;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.Cards.Pictures;

/// <summary>
/// 3D models of objects for the pictures of cards. Each model is about two units high and centred on the origin.
/// </summary>
static class PropModels
{
    /// <summary>Every part of a model needs a bone, even if it never moves.</summary>
    const string Bone = "Hips";

    /// <summary>
    /// These are parsed once, when the class is initialised. A colour written inside a model's
    /// function is parsed again at each build.
    /// </summary>
    static readonly Color Wood = Color.Parse("#C98A4E"), DarkWood = Color.Parse("#7A3F46"),
        Steel = Color.Parse("#DCE6F5"), Gold = Color.Parse("#FFC93C"),
        Red = Color.Parse("#E2503F"), Cream = Color.Parse("#FFF0CF"), Blue = Color.Parse("#3F7FD8"),
        Green = Color.Parse("#6FBF4F");

    /// <summary>
    /// Starts as a copy of the household models, so a name repeated here replaces that entry
    /// without an error. The functions given to Paint and Within return a value below zero where
    /// the paint goes or the solid stays. In "gnawed", bites of radius 0.15 are painted out to
    /// 0.18, so the cream covers each hollow and a rim of 0.03. In "katana", the remainder lies
    /// between -0.085 and 0.085, which gives slanted bands 0.06 wide every 0.17; the result 1 above
    /// -0.34 keeps them off the blade.
    /// </summary>
    public static IReadOnlyDictionary<string, Func<Mesh>> All { get; } =
        new Dictionary<string, Func<Mesh>>(HouseholdModels.All)
        {
            ["drum"] = SharedPropModels.Drum, ["lute"] = SharedPropModels.Lute, ["bell"] = SharedPropModels.Bell,
            ["hammer"] = SharedPropModels.Hammer,
            ["anvil"] = SharedPropModels.Anvil, ["can"] = SharedPropModels.Can,
            ["stick"] = () => Sculpt("Stick")
                .Add(Bone, Wood, Solids.Capsule(new(0, -0.85f, 0), new(0.06f, 0.8f, 0), 0.17f, 0.13f))
                .Add(Bone, Wood, Solids.Capsule(new(0.03f, 0.25f, 0), new(0.46f, 0.62f, 0), 0.11f, 0.085f))
                .Add(Bone, Green, Solids.Ellipsoid(default, new(0.24f, 0.13f, 0.05f)).Turned(pivot: default, z: 30)
                    .MovedBy(new(0.62f, 0.78f, 0)))
                .Add(Bone, Cream, Solids.Ball(new(0.06f, 0.85f, 0), 0.115f)).Build(Anatomy.Rig),
            ["gnawed"] = () => Sculpt("Gnawed")
                .Add(Bone, Wood, Solids.Capsule(new(0, -0.8f, 0), new(0, 0.75f, 0), 0.19f, 0.18f)
                        .Without(Solids.Ball(new(0.25f, 0.3f, -0.02f), 0.15f))
                        .Without(Solids.Ball(new(-0.25f, -0.1f, -0.02f), 0.15f))
                        .Without(Solids.Ball(new(0.24f, -0.5f, 0), 0.14f)))
                .Paint(Cream, static p =>
                    MathF.Min((p - new Vector3(0.25f, 0.3f, -0.02f)).Length() - 0.18f,
                        MathF.Min((p - new Vector3(-0.25f, -0.1f, -0.02f)).Length() - 0.18f,
                            (p - new Vector3(0.24f, -0.5f, 0)).Length() - 0.17f)))
                .Build(Anatomy.Rig),
            ["katana"] = () => Sculpt("Katana")
                .Add(Bone, Wood, Solids.Capsule(new(0, -0.25f, 0), new(0.16f, 0.95f, 0), 0.15f, 0.09f)
                    .Stretched(pivot: default, new(1, 1, 0.55f)))
                .Add(Bone, Gold, Solids.Cylinder(new(0, -0.3f, 0), 0.29f, 0.29f, 0.05f, 0.03f))
                .Add(Bone, Red, Solids.Capsule(new(0, -0.36f, 0), new(-0.05f, -0.85f, 0), 0.12f, 0.125f))
                .Paint(Cream, static p => p.Y > -0.34f ? 1
                    : MathF.Abs(MathF.IEEERemainder(p.Y + p.X * 1.2f, 0.17f)) - 0.03f)
                .Add(Bone, Gold, Solids.Ball(new(-0.055f, -0.92f, 0), 0.14f)).Build(Anatomy.Rig),
            ["sword"] = () => Sculpt("Sword")
                .Add(Bone, Steel, Solids.Capsule(new(0, -0.3f, 0), new(0.16f, 0.95f, 0), 0.16f, 0.07f)
                    .Stretched(pivot: default, new(1, 1, 0.4f)))
                .Add(Bone, Gold, Solids.Cylinder(new(0, -0.3f, 0), 0.3f, 0.3f, 0.05f, 0.03f))
                .Add(Bone, Blue, Solids.Capsule(new(0, -0.36f, 0), new(-0.05f, -0.85f, 0), 0.11f, 0.12f))
                .Add(Bone, Gold, Solids.Ball(new(-0.055f, -0.92f, 0), 0.14f)).Build(Anatomy.Rig),
            ["nunchaku"] = () =>
            {
                // Held in a variable because the chain is added in a loop. The paint tests only
                // the height, so both sticks get the same two gold bands, each 0.09 high: one from
                // 0.375 to 0.465 and one from -0.645 to -0.555.
                var nunchaku = Sculpt("Nunchaku")
                    .Add(Bone, Red, Solids.Capsule(new(-0.28f, 0.5f, 0), new(-0.72f, -0.7f, 0), 0.11f, 0.125f))
                    .Add(Bone, Red, Solids.Capsule(new(0.28f, 0.5f, 0), new(0.72f, -0.7f, 0), 0.11f, 0.125f))
                    .Paint(Gold, static p => MathF.Min(MathF.Abs(p.Y - 0.42f), MathF.Abs(p.Y + 0.6f)) - 0.045f);
                // The result of Add is ignored here, so the loop relies on Add changing this same
                // sculpture.
                for (var i = 0; i < 7; i++)
                {
                    // Subtracting 3 centres the seven links on zero: x runs from -0.255 to 0.255,
                    // just short of the upper ends of the sticks at -0.28 and 0.28.
                    var x = (i - 3) * 0.085f;
                    // Every second link is turned by 90 degrees, so neighbours stand at right
                    // angles like those of a real chain. The turn must come before the move,
                    // because it pivots on the origin and would otherwise swing the link out of
                    // its place. The height follows an arch, from 0.66 in the middle to about
                    // 0.556 at the outer links, near the stick ends at 0.5.
                    nunchaku.Add(Bone, Steel, Solids.Ring(default, 0.06f, 0.022f).Turned(pivot: default, x: i % 2 * 90)
                        .MovedBy(new(x, 0.66f - x * x * 1.6f, 0)));
                }
                return nunchaku.Build(Anatomy.Rig);
            },
            ["staff"] = () => Sculpt("Staff").Add(Bone, Wood, Solids.Capsule(new(0, -0.9f, 0), new(0, 0.9f, 0), 0.12f))
                .Add(Bone, Gold, Solids.Capsule(new(0, 0.7f, 0), new(0, 0.9f, 0), 0.15f))
                .Add(Bone, Gold, Solids.Capsule(new(0, -0.9f, 0), new(0, -0.7f, 0), 0.15f))
                .Add(Bone, Red, Solids.Capsule(new(0, -0.2f, 0), new(0, 0.2f, 0), 0.14f)).Build(Anatomy.Rig),
            ["crook"] = () => Sculpt("Crook")
                .Add(Bone, Wood, Solids.Rope(0.125f, 0.11f, new(0, -0.9f, 0), new(0, 0.45f, 0), new(0.05f, 0.78f, 0),
                    new(0.27f, 0.95f, 0), new(0.48f, 0.78f, 0), new(0.46f, 0.55f, 0)))
                .Add(Bone, Red, Solids.Capsule(new(0, 0.1f, 0), new(0, 0.3f, 0), 0.15f)).Build(Anatomy.Rig),
            ["wand"] = () => Sculpt("Wand")
                .Add(Bone, DarkWood, Solids.Rope(0.13f, 0.11f, new(0, -0.9f, 0), new(0.05f, -0.3f, 0),
                    new(-0.04f, 0.3f, 0), new(0, 0.55f, 0)))
                .Add(Bone, Gold,
                    Solids.Rope(0.08f, 0.05f, new(0, 0.5f, 0), new(-0.34f, 0.66f, 0), new(-0.32f, 1.04f, 0))
                        .OnBothSides())
                .Add(Bone, Color.Parse("#9C7BFF"), Solids.Ball(new(0, 0.82f, 0), 0.27f)).Build(Anatomy.Rig),
            ["ladle"] = () => Sculpt("Ladle")
                .Add(Bone, Steel, Solids.Capsule(new(0, -0.45f, 0), new(0, 0.95f, 0), 0.08f))
                .Add(Bone, Wood, Solids.Capsule(new(0, 0.4f, 0), new(0, 0.98f, 0), 0.125f))
                .Add(Bone, Steel, Solids.Ball(new(0, -0.5f, 0), 0.46f).Within(static p => p.Y + 0.46f, 0.04f))
                .Add(Bone, Color.Parse("#F2883A"), Solids.Cylinder(new(0, -0.45f, 0), 0.41f, 0.41f, 0.03f, 0.02f))
                .Build(Anatomy.Rig),
            ["gong"] = () => Sculpt("Gong")
                .Add(Bone, Red, Solids.Capsule(new(-0.85f, -0.95f, 0), new(-0.78f, 0.85f, 0), 0.1f).OnBothSides())
                .Add(Bone, Red, Solids.Capsule(new(-1, 0.88f, 0), new(1, 0.88f, 0), 0.09f))
                .Add(Bone, Gold, Solids.Cylinder(default, 0.62f, 0.62f, 0.07f, 0.04f).Turned(pivot: default, x: 90))
                .Add(Bone, Color.Parse("#FFE08A"), Solids.Ball(new(0, 0, 0.05f), 0.2f))
                .Paint(Color.Parse("#D98A2A"), static p => MathF.Abs(new Vector2(p.X, p.Y).Length() - 0.46f) - 0.03f)
                .Build(Anatomy.Rig),
            ["fan"] = () => Sculpt("Fan")
                .Add(Bone, Cream, Solids.Cylinder(new(0, -0.5f, 0), 1.35f, 1.35f, 0.03f, 0.02f)
                    .Turned(new(0, -0.5f, 0), x: 90)
                    .Within(static p => MathF.Abs(p.X) - (p.Y + 0.5f) * 1.25f)
                    .Within(static p => 0.35f - (p - new Vector3(0, -0.5f, 0)).Length()))
                .Paint(Red, static p => MathF.Min(MathF.Abs((p - new Vector3(0, -0.5f, 0)).Length() - 1.28f) - 0.07f,
                    new Vector2(p.X, p.Y - 0.35f).Length() - 0.24f))
                .Add(Bone, DarkWood, Solids.Capsule(new(0, -0.62f, 0), new(0.62f, 0.12f, 0), 0.045f).OnBothSides())
                .Add(Bone, DarkWood, Solids.Capsule(new(0, -0.62f, 0), new(0, -0.1f, 0), 0.045f))
                .Add(Bone, Gold, Solids.Ball(new(0, -0.6f, 0), 0.09f)).Build(Anatomy.Rig),
        };

    /// <summary>
    /// Gives each model a new sculpture with the same fineness, so a change here affects the detail
    /// and the building cost of all models that start with it. A model two units high spans about
    /// 111 cells of 0.018. The limit at colour borders is half a cell, which helps narrow paint
    /// such as the bands of the katana, only about three cells wide.
    /// </summary>
    internal static Sculpture Sculpt(string name) =>
        new(name, meshCellSize: 0.018f) { MaxTriangleSideAtColorBorders = 0.009f };
}
