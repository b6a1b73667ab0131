using Korvu.Game.Screens.Creation;

namespace Korvu.Game.Screens.Armoury;

/// <summary>The page of a discipline, and the button that opens the page.</summary>
public record struct ArmoryDisciplineView(int disciplineId, SceneObject screen, KorvCreation_DisciplineUI button,
    int levelRequirement = 0);
