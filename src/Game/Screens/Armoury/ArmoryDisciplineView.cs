using Korvu.Game.Screens.Creation;

namespace Korvu.Game.Screens.Armoury;

/// <summary>A discipline, the page that tells of it, and the key that opens that page.</summary>
public record struct ArmoryDisciplineView(int disciplineId, SceneObject screen, KorvCreation_DisciplineUI button, int levelRequirement = 0);
