using System.Diagnostics;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Tests.Creatures;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how long it takes to create the parts of a look, such as clothes, and to put them on a creature.
/// </summary>
public sealed class DressCreature : IBenchmark
{
    public string Run()
    {
        TraitTemplates.Register();
        using var world = new World();
        var random = new Random(1);
        var looks = Enumerable.Range(0, 40).Select(_ => CreatureRenderer.CreateRandomLook(random)).ToList();
        var watch = Stopwatch.StartNew();
        foreach (var look in looks)
            TraitMeshes.CreateAll(look).Wait();
        var creationTime = watch.Elapsed.TotalMilliseconds / looks.Count;

        var creature = KorvuModel.CreateTemplate(KorvuAreas.MainMenu).Instantiate<KorvuController>();
        var dressingTimes = new List<double>();
        foreach (var look in looks)
        {
            watch.Restart();
            creature.KorvuBuilderManager.BuildFullKorvu(look, force: false);
            dressingTimes.Add(watch.Elapsed.TotalMilliseconds);
            world.RunFrame(1 / 60f);
        }
        dressingTimes.Sort();
        return $"{dressingTimes[dressingTimes.Count / 2]:F2} ms, slowest {dressingTimes[^1]:F1} ms; "
            + $"making the parts of a look {creationTime:F0} ms";
    }
}
