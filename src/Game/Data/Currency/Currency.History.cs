/*
 * Keeps a bounded log of what was asked of a balance, and can replay it. AddOperation appends a
 * record of the chosen kind, and each kind knows through Action how it changes a balance.
 * CaluclateHistory runs the records in order from 0, while GetSpendHistory only adds up the
 * spendings. The start value and the origin flag take no part in either; they are only logged.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

partial class Currency
{
    public interface IOperation
    {
        string Key { get; }
        int Value { get; }
    }

    public interface IHistory
    {
        IReadOnlyList<IOperation> Operations { get; }
        /// <summary>
        /// History adds in long and caps the result at int.MaxValue, so large sums don't overflow.
        /// Only Spend records count: SpendAll is a kind of its own and keeps out of the sum.
        /// </summary>
        int GetSpendHistory();
    }

    /// <summary>What was done with a balance lately, oldest first.</summary>
    [Serializable]
    public class History : IHistory
    {
        const int MaxOperations = 300;
        const int ForgottenAtOnce = 200;

        List<Operation> m_Operations = [];
        int m_StartValue;
        bool m_CreateWithManager;

        public History(int startValue, bool createdWithManager)
        {
            m_StartValue = startValue;
            m_CreateWithManager = createdWithManager;
        }

        /// <summary>
        /// The live list, not a copy: it grows and is trimmed later, and adding an operation while
        /// somebody enumerates it breaks that enumeration.
        /// </summary>
        public IReadOnlyList<IOperation> Operations => m_Operations;

        public void AddOperation<T>(int value, bool invalid = false) where T : Operation, new()
        {
            m_Operations.Add(new T { m_Value = value, m_IsInvalid = invalid });
            // The 301st record drops the oldest 200 and leaves 101. Trimming in blocks means that
            // the list is shifted once in 200 additions, not at each one.
            if (m_Operations.Count <= MaxOperations)
                return;
            EngineLog.Info($"m_Operations: {m_Operations.Count}");
            m_Operations.RemoveRange(0, ForgottenAtOnce);
            EngineLog.Info($"m_Operations: {m_Operations.Count}");
        }

        /// <summary>All that was asked for, refused or not.</summary>
        public int GetSpendHistory() => (int)Math.Min(m_Operations.OfType<Spend>().Sum(operation => (long)operation.m_Value), int.MaxValue);

        /// <summary>The balance to which the operations lead from 0.</summary>
        public int CaluclateHistory()
        {
            // Earn 50, Spend 20, a refused Spend 100, SpendAll and SetCount 7 lead through 50, 30,
            // 30 and 0 to 7.
            var value = 0;
            foreach (var operation in m_Operations)
                operation.DoAction(ref value);
            return value;
        }

        public void DebugHistoryResult() => Debug("operation", CaluclateHistory());
        public void DebugSpendHistoryResult() => Debug("spending", GetSpendHistory());

        void Debug(string kind, int sum) =>
            EngineLog.Info($"History start value: [{m_StartValue}]; created with manager: [{m_CreateWithManager}]; {kind} sum: [{sum}];");

        /// <summary>
        /// A new kind needs a parameterless constructor for AddOperation, and its own Serializable
        /// mark, which isn't inherited.
        /// </summary>
        [Serializable]
        public abstract class Operation : IOperation
        {
            public int m_Value;

            /// <summary>It was refused and changed nothing.</summary>
            public bool m_IsInvalid;

            public abstract string Key { get; }
            public int Value => m_Value;

            /// <summary>
            /// Returns the balance after the operation without regard to m_IsInvalid; replay
            /// through DoAction, which leaves the balance alone for refused ones.
            /// </summary>
            public abstract int Action(int input);

            public void DoAction(ref int value)
            {
                if (!m_IsInvalid)
                    value = Action(value);
            }
        }

        [Serializable]
        public class Earn : Operation
        {
            public override string Key => "earn";
            public override int Action(int input) => Sum(input, m_Value);
        }

        [Serializable]
        public class Spend : Operation
        {
            public override string Key => "spend";
            /// <summary>
            /// No floor at 0: a replay whose earlier earnings were trimmed can go negative.
            /// </summary>
            public override int Action(int input) => input - m_Value;
        }

        /// <summary>Somebody asked whether there is enough.</summary>
        [Serializable]
        public class CanSpend : Operation
        {
            public override string Key => "can spend";
            public override int Action(int input) => input;
        }

        [Serializable]
        public class SpendAll : Operation
        {
            public override string Key => nameof(SpendAll);
            /// <summary>
            /// Whatever m_Value holds, the balance ends at 0.
            /// </summary>
            public override int Action(int input) => 0;
        }

        [Serializable]
        public class SetCount : Operation
        {
            public override string Key => "set count";
            /// <summary>
            /// Makes the result independent of all records before it.
            /// </summary>
            public override int Action(int input) => m_Value;
        }
    }
}
