namespace Korvu.Game.Creatures;

public sealed record KorvuRendersData(KorvuRenders type, List<MeshRenderer> renderer);
