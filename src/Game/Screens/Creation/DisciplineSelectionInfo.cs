using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Creation;

/// <summary>A discipline's id, and the page that describes the discipline.</summary>
public sealed record DisciplineSelectionInfo(int id, ShowHideTweenAnimator page);
