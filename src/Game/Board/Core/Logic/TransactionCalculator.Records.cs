namespace GameCore;

/// <summary>What the solver notes down during a pass.</summary>
partial class TransactionCalculator
{
    struct Way
    {
        public int Start, End, FirstStep, LastStep, FirstCarried, CarriedCount;
        public int Distance;

        /// <summary>The greatest distance possible in this step.</summary>
        public int Speed;

        /// <summary>False for a reservation.</summary>
        public bool Moves;

        public bool HasTeleport;
        public int Order;
    }

    struct Step
    {
        public int Start, End, Distance;
        public Transaction.Tag Tag;
        public int Next;
    }

    struct Momentum
    {
        public int End, Distance, Speed;
    }

    enum TransactionPriority
    {
        None,
        Down,
        Diagonal,
        Module,
    }
}
