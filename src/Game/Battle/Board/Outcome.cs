using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>What somebody has come out of a deed with. The armour of a hero counts as life.</summary>
readonly record struct Outcome(Target who, int attack = 0, int life = 0, Fate fate = Fate.Stays);

/// <summary>Nobody leaves the table for his hand or his deck.</summary>
enum Fate { Stays, Comes, Falls }
