using Korvu.Game.Screens.Creation;

namespace Korvu.Game.Screens.Armoury;

/// <summary>A discipline with its page and the button that opens it.</summary>
public record struct ArmoryDisciplineView(int disciplineId, SceneObject screen, KorvCreation_DisciplineUI button,
    int levelRequirement = 0);
