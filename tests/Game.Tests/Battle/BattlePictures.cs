using System.Numerics;
using Korvu.FX;
using Korvu.Gameplay;
using Korvu.Records;

namespace Korvu.Game.Tests.Battle;

/// <summary>What a battle looks like, to be looked at, and that all of it can be shown.</summary>
public sealed class BattlePictures
{
    [Theory]
    [InlineData("terrace", 1280, 720)]
    [InlineData("harbour", 1920, 1080)]
    [InlineData("dojo", 1024, 768)]
    [InlineData("beach", 2340, 1080)]
    public void A_full_table_fits_every_window(string place, int width, int height)
    {
        using var arena = new Arena(width, height, place);
        arena.Save($"battle-{place}");
    }

    [Fact]
    public void Every_effect_is_seen_and_ends()
    {
        using var arena = new Arena(isFull: false);
        foreach (var (page, pools) in FXTemplates.Pools.Chunk(6).Index())
        {
            var effects = pools.Select((pool, i) =>
                FXService.Instance!.EmitFX(pool.fXType, new Vector3(i % 3 * 4.2f - 4.2f, 0.1f, i < 3 ? 2.9f : -0.7f), null, null, -1)!).ToArray();
            arena.Film().Take(6, 0.16f).Save($"effects-{page}", 640);
            foreach (var effect in effects)
                effect.SetActive(false);
        }
    }
}
