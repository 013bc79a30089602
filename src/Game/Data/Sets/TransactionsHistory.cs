/*
 * Records store purchases from start to end. RegisterTransaction puts a new attempt in the waiting
 * list; CompleteCurrentTransaction finds it by product id, fills in the result and moves it to the
 * list that this class itself is. A completion with no waiting attempt for its product leaves no
 * record, so registering has to come first.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace DataManagement;

/// <summary>
/// NotCompleted is the default value, so a new attempt has it until CompletePurchase runs.
/// </summary>
public enum TransactionProcessingResult { NotCompleted = 0, Success = 1, Failure = 2 }

/// <summary>One attempt to buy something in the store.</summary>
[Serializable]
public class Transaction
{
    public string m_ProductId;
    public string m_TransactionId;
    public string m_Comment;
    public TransactionProcessingResult m_PurchaseProcessingResult;
    public string m_FailureReason = "";
    public DateTime m_LocalDateOfStartPurchase;
    public DateTime m_LocalDateOfCompletePurchase;

    public Transaction() { }

    public Transaction(string productId, string comment)
    {
        (m_ProductId, m_Comment) = (productId, comment);
        m_LocalDateOfStartPurchase = World.Current.Time.LocalNow;
    }

    public void CompletePurchase(string transactionId, TransactionProcessingResult processingResult, Enum failureReason = null)
    {
        m_TransactionId = transactionId;
        m_PurchaseProcessingResult = processingResult;
        m_LocalDateOfCompletePurchase = World.Current.Time.LocalNow;
        // Stored as the enum's name; without a reason the text stays as it was.
        if (failureReason is not null)
            m_FailureReason = failureReason.ToString();
    }

    public bool TransactionCompletedSuccessfully() => m_PurchaseProcessingResult == TransactionProcessingResult.Success;
}

/// <summary>The attempts that have ended, oldest first, and those that still wait for the store.</summary>
[Serializable]
public class TransactionsHistory : List<Transaction>
{
    public List<Transaction> m_InitiatedTransactions = [];

    public void RegisterTransaction(string productId, string comment)
    {
        EngineLog.Info($"PURCHASER LOG: {productId}, {comment}");
        m_InitiatedTransactions.Add(new Transaction(productId, comment));
    }

    /// <summary>Ends the oldest attempt for the product, if there is one.</summary>
    public void CompleteCurrentTransaction(string productId, string transactionId, TransactionProcessingResult processingResult, Enum failureReason = null)
    {
        // Attempts are appended, so the first match is the oldest. With two waiting for one
        // product, the first completion ends the earlier one, whatever transaction id it brings.
        if (m_InitiatedTransactions.FirstOrDefault(transaction => transaction.m_ProductId == productId) is not { } open)
            return;
        open.CompletePurchase(transactionId, processingResult, failureReason);
        Add(open);
        m_InitiatedTransactions.Remove(open);
    }
}
