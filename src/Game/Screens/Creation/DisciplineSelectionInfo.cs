using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Creation;

/// <summary>The page that describes a discipline.</summary>
public sealed record DisciplineSelectionInfo(int id, ShowHideTweenAnimator page);
