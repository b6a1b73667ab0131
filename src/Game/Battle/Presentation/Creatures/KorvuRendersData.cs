/*
 * Lists the mesh renderers that belong to one KorvuRenders value.
 */
using Korvu.Engine.Rendering;

namespace Korvu.Game.Battle.Presentation.Creatures;

public sealed record KorvuRendersData(KorvuRenders type, List<MeshRenderer> renderer);
