namespace Korvu.Game.Creatures;

/// <summary>The renderers of one group of a Korvu's meshes.</summary>
public sealed record KorvuRendersData(KorvuRenders type, List<MeshRenderer> renderer);
