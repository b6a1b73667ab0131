/*
 * Measures two steps separately with the same 40 random looks. First the parts of every look are
 * created, and each creation is awaited. Then a single Korvu puts on one look after another, so
 * the second step finds the parts already prepared.
 */
using System.Diagnostics;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Tests.Creatures;

namespace Korvu.Benchmarks;

/// <summary>Measures how long it takes to create a Korvu's clothes and other parts, and to put them on.</summary>
public sealed class DressCreature : IBenchmark
{
    public string Run()
    {
        TraitTemplates.Register();
        using var world = new World();
        var random = new Random(1);
        var looks = Enumerable.Range(0, 40).Select(_ => KorvuPictureRenderer.CreateRandomLook(random)).ToList();
        var stopwatch = Stopwatch.StartNew();
        foreach (var look in looks)
            TraitMeshes.PrepareFor(look).Wait();
        // The stopwatch ran across all looks, so this is a mean, unlike the median below.
        var averageCreationTime = stopwatch.Elapsed.TotalMilliseconds / looks.Count;

        var korvu = KorvuModel.CreateTemplate(KorvuAreas.MainMenu).Instantiate<KorvuController>();
        var dressingTimes = new List<double>();
        foreach (var look in looks)
        {
            stopwatch.Restart();
            korvu.KorvuBuilderManager.BuildFullKorvu(look, force: false);
            // The time is noted before the next frame runs, which keeps that frame out of the
            // measurement.
            dressingTimes.Add(stopwatch.Elapsed.TotalMilliseconds);
            world.RunFrame(1 / 60f);
        }
        dressingTimes.Sort();
        // With 40 sorted times this is the one at index 20, the upper of the two middle values. A
        // few slow looks hardly move it, and the slowest is reported beside it.
        var medianDressingTime = dressingTimes[dressingTimes.Count / 2];
        return $"{medianDressingTime:F2} ms, slowest {dressingTimes[^1]:F1} ms; "
            + $"making the parts of a look {averageCreationTime:F0} ms";
    }
}
