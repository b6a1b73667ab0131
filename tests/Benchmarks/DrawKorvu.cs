/*
 * Measures the drawing of twelve Korvu with random looks, which stand in two rows of six before
 * one camera. The random numbers start from a fixed seed, so that repeated runs draw the same
 * looks.
 */
using Korvu.Engine.Windows;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Tests.Creatures;

namespace Korvu.Benchmarks;

public sealed class DrawKorvu : IBenchmark
{
    public string Run()
    {
        TraitTemplates.Register();
        using var world = new World();
        using var window = new GameWindow(world);
        var camera = new SceneObject("Camera")
        {
            LocalPosition = new(0, 3.6f, -15), LocalAngles = new(7, 0, 0),
        }.Add<Camera>();
        camera.FieldOfView = 30;
        var random = new Random(1);
        var template = KorvuModel.CreateTemplate(KorvuAreas.MainMenu);
        for (var i = 0; i < 12; i++)
        {
            var korvu = template.Instantiate<KorvuController>();
            // The remainder gives the column and the whole division the row: number 7 stands at x
            // = (1 - 2.5) * 1.9 = -2.85 and z = 3.
            korvu.Object.LocalPosition = new((i % 6 - 2.5f) * 1.9f, 0, i / 6 * 3);
            korvu.Object.LocalAngles = new(0, 180, 0);
            korvu.KorvuBuilderManager.BuildFullKorvu(KorvuPictureRenderer.CreateRandomLook(random), force: false);
        }
        return FrameMeter.Measure(window);
    }
}
